import { expect, test } from 'vitest';
import { SiteInfo } from '#pages/site/models.ts';
import { enterpriseSteps } from './enterpriseSteps.ts';

test.each([
  [null, 'open', 'open', false, false],
  ['auth_processing', 'running', 'open', false, false],
  ['AUTH_SUCCESS', 'done', 'open', false, false],
  ['AUTH_FAIL', 'open', 'open', false, false],
  ['SIGN_PROCESSING', 'done', 'running', false, false],
  ['SIGN_SUCCESS', 'done', 'done', false, false],
  ['SIGN_FAIL', 'done', 'open', false, false],
  ['INLET_FAIL', 'done', 'done', true, false],
  ['ACCOUNT_BOOK_PROCESSING', 'done', 'done', true, false],
  ['account_book_success', 'done', 'done', true, true],
])(
  'status %s: authorisation %s, agreement %s',
  (enterpriseCodeStatus, authorisation, agreement, isSubmitted, isFinished) => {
    const site = SiteInfo.read({ enterpriseCodeStatus, alipayEnterpriseOpenFlag: '1', leqiOpenFlag: 1 });
    expect(enterpriseSteps(site)).toEqual({
      isReady: true,
      authorisation,
      agreement,
      isSubmitted,
      isFinished,
    });
  },
);
