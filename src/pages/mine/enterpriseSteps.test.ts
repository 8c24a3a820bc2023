import { expect, test } from 'vitest';
import { SiteInfo } from '#pages/site/models.ts';
import { enterpriseSteps } from './enterpriseSteps.ts';

test.each([
  [null, 'open', 'open', false],
  ['auth_processing', 'running', 'open', false],
  ['AUTH_SUCCESS', 'done', 'open', false],
  ['AUTH_FAIL', 'open', 'open', false],
  ['SIGN_PROCESSING', 'done', 'running', false],
  ['SIGN_SUCCESS', 'done', 'done', false],
  ['SIGN_FAIL', 'done', 'open', false],
  ['INLET_FAIL', 'done', 'done', true],
  ['ACCOUNT_BOOK_PROCESSING', 'done', 'done', true],
])('%s: authorisation %s, agreement %s', (enterpriseCodeStatus, authorisation, agreement, isOver) => {
  const site = SiteInfo.read({ enterpriseCodeStatus, alipayEnterpriseOpenFlag: '1', leqiOpenFlag: 1 });
  expect(enterpriseSteps(site)).toEqual({ isReady: true, authorisation, agreement, isOver });
});
