/*
 * Exercises the mock backend in memory, without opening a port. Each test gets a fresh platform,
 * signs in through the login endpoint and passes the returned `data` on, whose token authorizes
 * the next requests. Assertions look at the `code` in the JSON where the service reports a result,
 * and at the HTTP status where access or a simulated failure is concerned. Simulated failures,
 * expired logins and resets are ordered through the control endpoints, like any other request.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createPlatform } from './createPlatform.ts';
import { demoAccounts } from './demoAccounts.ts';

const loginPath = '/bff/gas-station-bff/api/login';
const scenePath = '/user/user-center/adapter/v1/user/search/accountSceneInfo';
const sitePath = '/mall/site/api/sites/user';
const applicationPath = '/mall/site/api/site-establish-applys/user';

let platform: ReturnType<typeof createPlatform>;
// Sessions, orders and pending troubles live in the platform, so a new one keeps a test from
// seeing what an earlier one left behind.
beforeEach(() => {
  platform = createPlatform();
});

/**
 * A body makes the request a POST, even an empty object, as the control endpoints need. Strings
 * and forms go out unchanged, which allows broken JSON. The options may be the whole `data` of a
 * login, because just `body` and `token` are read from it.
 */
function request(path: string, { body, token }: { body?: unknown; token?: string } = {}) {
  const isForm = body instanceof FormData || body instanceof URLSearchParams;
  return platform.request(`/platform${path}`, {
    method: body === undefined ? 'GET' : 'POST',
    headers: token ? { Authorization: `Bearer ${token}` } : {},
    body: isForm || typeof body === 'string' ? body : JSON.stringify(body),
  });
}
const fetchJson = async (...args: Parameters<typeof request>) => (await request(...args)).json();

const byPassword = (accountName: string, password = 'Vesmo1234') => ({ loginType: 2, accountName, password });
const bySms = (telephone: string, code = '123456', businessType = 'TrovikAppRegister') => ({
  loginType: 1,
  accountName: telephone,
  smsInfo: { telephone, code, businessType },
});
const sendCode = (telephone: string, businessType = 'TrovikAppRegister') =>
  fetchJson('/api/v1/sms/sendVerificationCode', { body: { telephone, businessType } });

// An undefined column means that the account must lack this: an owner has either a site or an
// application. The first two accounts share one site.
test.each([
  ['13800000001', '高新路综合能源站', undefined],
  ['13800000002', '高新路综合能源站', undefined],
  ['13800000003', undefined, 'SUBMIT_APPLY'],
  ['13800000004', undefined, 'ADDITIONAL_PROFILE'],
  ['13800000005', undefined, 'REJECTED'],
  ['13800000006', '凤城北路加油站', undefined],
])('demo account %s logs in: site %s, application %s', async (phone, siteName, state) => {
  expect(demoAccounts.join()).toContain(phone);
  const { code, data } = await fetchJson(loginPath, { body: byPassword(phone) });
  expect(code).toBe('0');
  const site = await fetchJson(`${sitePath}/${data.mainBizAccountId}`, data);
  // `data` is null for an account without a site, so `?.` turns this into the undefined of the
  // table.
  expect(site.data?.siteName).toBe(siteName);
  const application = await fetchJson(`${applicationPath}/${data.mainBizAccountId}`, data);
  expect(application.data?.state).toBe(state);
});

test('creates an account for a new phone number by SMS code', async () => {
  // This service answers with the number 0, the login with the text "0". The matchers tell them
  // apart, so the type matters in every expected code.
  expect(await sendCode('13900000001')).toMatchObject({ code: 0 });
  const { data } = await fetchJson(loginPath, { body: bySms('13900000001') });
  // A new account is its own main account.
  expect(data).toMatchObject({ isFirstRegister: true, mainAccountId: data.id });
  const application = await fetchJson(`${applicationPath}/${data.bizAccountId}`, data);
  expect(application.data.state).toBe('SUBMIT_APPLY');
  // The new account has no password. The app distinguishes this from a wrong password.
  expect(await fetchJson(loginPath, { body: byPassword('13900000001') })).toMatchObject({ code: 12 });
});

test.each([
  ['a wrong password', byPassword('13800000001', 'wrong'), '1'],
  ['no password', { loginType: 2, accountName: '13800000001' }, '1'],
  ['an unknown phone', byPassword('13900000001'), 11],
  ['a wrong SMS code', bySms('13800000001', '000000'), '1'],
  ['an SMS code of another purpose', bySms('13800000001', '123456', 'trovikAppSetTrade'), '1'],
  ["another phone's SMS code", { ...bySms('13800000001'), accountName: '13800000006' }, '1'],
  ['an unknown way to sign in', { loginType: 3, accountName: '13800000001' }, '1'],
  ['broken JSON', '{"loginType":', '1'],
  ['null instead of an object', 'null', '1'],
])('rejects a login with %s', async (_, body, code) => {
  // Both purposes get a code first. Otherwise the cases with a wrong code, purpose or phone could
  // fail merely because no code had been sent.
  await sendCode('13800000001');
  await sendCode('13800000001', 'trovikAppSetTrade');
  const response = await fetchJson(loginPath, { body });
  // Comparing `msg` with the response's own `message` requires both fields to agree without fixing
  // their wording.
  expect(response).toMatchObject({ code, data: null, msg: response.message });
  expect(response.message).not.toBe('');
});

test('accepts forms as request bodies', async () => {
  // `request` sets no content type, so it follows from the body: multipart with its boundary here,
  // URL-encoded for the other form.
  const multipart = new FormData();
  multipart.set('telephone', '13800000001');
  for (const body of [multipart, new URLSearchParams({ telephone: '13800000001' })]) {
    expect(await fetchJson('/api/v1/sms/sendVerificationCode', { body })).toMatchObject({ code: 0 });
  }
});

test('treats "null" and empty path parameters as missing', async () => {
  const { data } = await fetchJson(loginPath, { body: byPassword('13800000001') });
  for (const missing of ['', 'null']) {
    expect(await fetchJson(`${sitePath}/${missing}`, data)).toMatchObject({ code: '0', data: null });
  }
});

test('keeps all digits of a numeric 19-digit ID', async () => {
  const { data } = await fetchJson(loginPath, { body: byPassword('13800000002') });
  const path = '/settlement/transaction/api/condition/digital-accounts/balance';
  const response = await request(path, { token: data.token, body: { userId: data.mainBizAccountId } });
  // Looks at the raw text, because parsing would round a number above 2^53 - 1, which has 16
  // digits. The comma ensures that no further digits follow.
  expect(await response.text()).toContain(`"userId":${data.mainBizAccountId},`);
});

test('accepts only valid tokens for endpoints that require a login', async () => {
  const { data } = await fetchJson(loginPath, { body: byPassword('13800000001') });
  const statusOf = async (token?: string) => (await request(`${sitePath}/1`, { token })).status;
  expect(await statusOf()).toBe(403);
  // Sends "Bearer null", as a client does that puts a missing token into the header.
  expect(await statusOf('null')).toBe(403);
  expect(await statusOf(data.token)).toBe(200);
  await request('/control/expire-tokens', { body: {} });
  expect(await statusOf(data.token)).toBe(403);
  // The token has expired by now, but this endpoint doesn't require a login.
  expect((await request(`${scenePath}?accountName=13800000001`, data)).status).toBe(200);
});

test('applies simulated failures only to matching requests', async () => {
  const order = (trouble: object) => request('/control/trouble', { body: trouble });
  // All four troubles match the same endpoint and are used up in the order of their creation: code
  // -24, status 502, HTML twice, then the delay.
  await order({
    path: '/user/search/accountSceneInfo',
    code: -24,
    message: '系统维护',
    data: { endTime: '' },
  });
  await order({ path: '/platform/user/user-center/adapter/v1/user/search/:what', status: 502 });
  await order({ path: '/accountSceneInfo', notJson: true, times: 2 });
  // Without another option, a delay lets the real response through, hence the code 0 below.
  await order({ path: '/accountSceneInfo', delay: 50 });

  // Matches none of the paths, so it must not use up a trouble either.
  expect((await request('/api/agreements')).status).toBe(200);
  expect(await fetchJson(scenePath)).toEqual({
    code: -24,
    message: '系统维护',
    msg: '系统维护',
    data: { endTime: '' },
  });
  expect((await request(scenePath)).status).toBe(502);
  await expect(fetchJson(scenePath)).rejects.toThrow(SyntaxError);
  await expect(fetchJson(scenePath)).rejects.toThrow(SyntaxError);
  const start = performance.now();
  expect(await fetchJson(scenePath)).toMatchObject({ code: 0 });
  // Leaves a few milliseconds of tolerance, since a timer and this clock may differ slightly.
  expect(performance.now() - start).toBeGreaterThan(45);
});

test('resets all data, and lists the received requests', async () => {
  const { data } = await fetchJson(loginPath, { body: byPassword('13800000001') });
  await request('/control/trouble', { body: { path: loginPath, status: 500 } });
  await request('/control/reset', { body: {} });
  expect((await request(`${sitePath}/1`, data)).status).toBe(403);
  // Would be 500 if the trouble had survived the reset.
  expect((await request(loginPath, { body: byPassword('13800000001') })).status).toBe(200);

  const requests = await fetchJson('/control/requests');
  // The refused request and the login after the reset. Reading the list isn't recorded, because
  // its route is registered before the recording middleware.
  expect(requests).toHaveLength(2);
  expect(requests[0].headers.authorization).toBe(`Bearer ${data.token}`);
  expect(requests[1]).toMatchObject({ method: 'POST', path: `/platform${loginPath}` });
  expect(JSON.parse(requests[1].body).accountName).toBe('13800000001');
});

describe('orders', () => {
  const list = '/freight/aggregation-search/api/page/condition/orders';
  const states = ['waiting_write_off', 'paid', 'cancel', 'wait_market_confirm', 'refund'];

  async function signIn() {
    const { data } = await fetchJson(loginPath, { body: byPassword('13800000001') });
    const site = await fetchJson(`${sitePath}/${data.mainBizAccountId}`, data);
    const query = { siteId: site.data.id, pickupSiteId: '', siteGoodsType: 'energy', status: states };
    // Returns the ids alone, as the tests compare positions in the list. `args` comes last and can
    // override the filter.
    const fetchPage = async (args: object) => {
      const response = await fetchJson(list, { token: data.token, body: { ...query, ...args } });
      return response.data.list.map(({ id }: { id: string }) => id);
    };
    return { fetchPage, query, token: data.token };
  }

  test('adds orders over time only if the platform is busy', async () => {
    // Fakes nothing but the date. Real timers must keep running, or a request that waits for one
    // would hang.
    vi.useFakeTimers({ toFake: ['Date'] });
    for (const isBusy of [false, true]) {
      // Replaces the platform of `beforeEach`, so its logins are gone and `signIn` has to run
      // again.
      platform = createPlatform({ isBusy });
      const { fetchPage } = await signIn();
      const first = await fetchPage({ pageNum: 1 });
      vi.setSystemTime(Date.now() + 60_000);
      const second = await fetchPage({ pageNum: 2 });
      // An order that arrives in this minute pushes the last one of page 1 onto page 2. Without
      // new orders, the pages don't overlap.
      expect(second.includes(first.at(-1))).toBe(isBusy);
      await request('/control/new-orders', { body: { count: 2 } });
      // The two orders created here move the former first one to index 2. If busy, the one from
      // the passed minute makes it 3.
      expect((await fetchPage({ pageNum: 1 })).indexOf(first[0])).toBe(isBusy ? 3 : 2);
    }
    vi.useRealTimers();
  });

  test('rejects an export with an unknown column', async () => {
    const { query, token } = await signIn();
    const path = '/bff/management-bff/api/business-manage/export-excel';
    const exported = (column: string) =>
      fetchJson(path, { token, body: { param: query, columnList: [{ title: '车牌', column }] } });
    expect(await exported('truckNumber')).toMatchObject({ code: '0' });
    // The misspelt field is rejected, and the message names the column by its title.
    expect(await exported('truckNumer')).toMatchObject({ code: '1', message: '导出列“车牌”不存在' });
  });
});
