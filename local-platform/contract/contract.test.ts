/*
 * Compares the contract with the mock backend in both directions: each described endpoint must
 * exist, and requests that differ from the description must be refused with a useful message. The
 * tests share one platform, so the broken contracts that it records add up, and a test can only
 * look for its own among them.
 */
import { expect, test, vi } from 'vitest';
import { createPlatform } from '../createPlatform.ts';
import { contract } from './contract.ts';
import { businessAppId, scenesId, userAppId } from './shapes.ts';

const platform = createPlatform();

test('describes only endpoints that the mock backend has', async () => {
  const missing: string[] = [];
  for (const name of Object.keys(contract)) {
    const [method, path = ''] = name.split(' ');
    // Turns a path like `/user/edit/:accountId` into `/user/edit/1`. The request has neither
    // headers nor a body, so failures are expected, and only the status 404 counts as a missing
    // route.
    const { status } = await platform.request(`/platform${path.replaceAll(/:\w+/g, '1')}`, { method });
    if (status === 404) missing.push(name);
  }
  expect(missing).toEqual([]);
});

const headers = {
  device: 'app',
  currency: 'CNY',
  lang: 'en',
  'x-client-version': '1.0.0',
  'Content-Type': 'application/json',
};
/**
 * Has no `businessType`, which makes it the case of the missing field below. The other cases add
 * it, correctly or misspelt.
 */
const sms = { telephone: '13800000001', appId: businessAppId.value, code: '123456' };
const purpose = { businessType: 'TrovikAppRegister' };

test.each([
  ['a misspelt field', { ...sms, buisnessType: 'TrovikAppRegister' }, 'buisnessType'],
  ['a missing field', sms, 'body.businessType'],
  ['a number instead of a text', { ...sms, ...purpose, telephone: 13800000001 }, 'body.telephone'],
  ['a missing value as a text', { ...sms, ...purpose, code: 'null' }, 'body.code'],
  ['another content type', { ...sms, ...purpose }, 'headers.content-type', 'text/plain'],
])('rejects a request with %s, and says where', async (_what, body, where, type = 'application/json') => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const response = await platform.request('/platform/api/v1/sms/checkCode', {
    method: 'POST',
    headers: { ...headers, 'Content-Type': type },
    body: JSON.stringify(body),
  });
  expect(response.status).toBe(400);
  const reason = await response.text();
  expect(reason).toContain(where);
  const reported = await platform.request('/platform/control/broken-contracts');
  expect(await reported.json()).toContain(reason);
});

test('names the most similar form if a request can have several', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The form for a password login allows no `code` in `smsInfo`, so it is removed to leave
  // `passwort` as the only mistake.
  const { code, ...smsInfo } = { ...sms, ...purpose };
  const ids = { appId: userAppId.value, scenesId: scenesId.value, tenantId: 1, scope: 1 };
  const login = { loginType: 2, accountName: '13800000001', ...ids, passwort: 'Vesmo1234', smsInfo };
  const response = await platform.request('/platform/bff/gas-station-bff/api/login', {
    method: 'POST',
    headers,
    body: JSON.stringify(login),
  });
  const reason = await response.text();
  // The misspelling causes two errors in the password form: a missing and an unknown field. The
  // form with `loginType` 3 also has two, the wrong type and the unknown field. The sort is
  // stable, so the password form wins by coming first in the union.
  expect(reason).toContain('body.password: ');
  expect(reason).not.toContain('body.jsCode');
});
