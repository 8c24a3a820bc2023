import { beforeEach, expect, it, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { isLoggedIn, saveToken } from '#common/session/loginState.ts';
import { SmsType, sendSmsCode } from '#common/sms/sendSmsCode.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { overlays } from '#kv_component_library/overlays/overlays.tsx';
import { setInBackground } from '#kv_component_library/state/appState.ts';
import { HttpError, type RawRequest, type RawResponse } from '#native/http.ts';
import { checkConnectivity } from '#native/network.ts';
import { fetchAndCheck } from './fetchAndCheck.ts';
import type { ChangeOutcome } from './pollUntilKnown.ts';
import { getRequest, postChange, postRequest, postToMessaging, putRequest } from './request.ts';
import { withoutErrorToast } from './withoutErrorToast.ts';

let response: (call: RawRequest) => Partial<RawResponse>;
const calls: RawRequest[] = [];

vi.mock('#native/network.ts', () => ({ checkConnectivity: vi.fn() }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: async (call: RawRequest) => {
    calls.push(call);
    return { status: 200, statusText: '', headers: {}, text: '', ...response(call) };
  },
}));

const json = (value: unknown) => () => ({ text: JSON.stringify(value) });

/** Returns the messages that are currently shown. */
const shown = () =>
  JSON.stringify(
    overlays.entries.map(({ view }) => view),
    (key, value) => (key === '_owner' ? undefined : value),
  );

beforeEach(async () => {
  vi.useFakeTimers();
  vi.mocked(checkConnectivity).mockResolvedValue('wifi');
  await openPreferences();
  await saveToken('token 1');
  calls.length = 0;
  return () => void vi.runAllTimersAsync();
});

it.each([
  { success: undefined, code: '0', ok: true },
  { success: undefined, code: 0, ok: true },
  { success: undefined, code: '1', ok: false },
  { success: 0, code: 0, ok: true },
  { success: 0, code: '0', ok: false },
  { success: '200', code: '200', ok: true },
  { success: '200', code: '0', ok: false },
] as const)('with the success code $success, the code $code means ok: $ok', async ({ success, code, ok }) => {
  response = json({ code, data: 'x', msg: 'text' });
  expect(await getRequest('/path', { success })).toEqual({ ok, code, data: 'x', message: 'text' });
});

it('sends the token, the version and an encoded query', async () => {
  response = json({ code: '0' });
  await getRequest('/path', { query: { name: '高新 & 路', none: null, page: 1 } });
  expect(calls[0]?.url).toMatch(/\/path\?name=%E9%AB%98%E6%96%B0\+%26\+%E8%B7%AF&page=1$/);
  expect(calls[0]?.headers).toMatchObject({ Authorization: 'Bearer token 1', 'x-client-version': '1.0.0' });
});

it('sends large IDs as numbers with all digits', async () => {
  response = json({ code: '0' });
  await postRequest('/path', { id: 9223372036854775807n, text: '12', list: [1n] });
  expect(calls[0]?.body).toBe('{"id":9223372036854775807,"text":"12","list":[1]}');
});

it.each([
  { what: 'a 404', response: () => ({ status: 404 }), text: '无法连接到服务器' },
  {
    what: 'an unknown status',
    response: () => ({ status: 504, statusText: 'Gateway Timeout' }),
    text: 'Gateway Timeout',
  },
  { what: 'no JSON', response: () => ({ text: '<html>' }), text: '网络错误' },
  { what: 'no envelope', response: () => ({ text: '[]' }), text: '网络错误' },
  {
    what: 'a timeout',
    response: () => {
      throw new HttpError('receiveTimeout');
    },
    text: '响应超时',
  },
])('shows an error and returns null for $what', async ({ response: given, text }) => {
  response = given;
  expect(await postRequest('/path', {})).toBeNull();
  expect(shown()).toContain(text);
  vi.mocked(checkConnectivity).mockResolvedValue('none');
  await postRequest('/path', {});
  if (!text.startsWith('网络')) expect(shown()).toContain('无网络');
});

it('logs out once for several rejected requests of the current login', async () => {
  const loginPage = vi.fn(async () => ({ default: () => null }));
  appNavigator.register({ '/login_code_pwd': loginPage });
  response = ({ url }) => (url.endsWith('/c') ? { status: 403 } : json({ code: -2, msg: '请重新登录' })());
  const responses = await Promise.all([getRequest('/a'), getRequest('/b'), getRequest('/c')]);
  expect(responses.map((each) => each?.code)).toEqual([-3, -3, -3]);
  expect(shown()).toContain('请重新登录');
  await vi.runAllTimersAsync();
  expect(loginPage).toHaveBeenCalledTimes(1);
  expect(isLoggedIn()).toBe(false);

  await saveToken('token 2');
  response = () => {
    void saveToken('token 3');
    return { status: 403 };
  };
  await getRequest('/late');
  await vi.runAllTimersAsync();
  expect(isLoggedIn()).toBe(true);
});

it.each([
  {
    what: 'a request with showError: false',
    send: () => getRequest('/a', { showError: false }),
    endsLogin: false,
  },
  {
    what: 'a request in withoutErrorToast',
    send: () => withoutErrorToast(() => getRequest('/a')),
    endsLogin: true,
  },
])('after $what, a 403 logs out: $endsLogin', async ({ send, endsLogin }) => {
  appNavigator.register({ '/login_code_pwd': async () => ({ default: () => null }) });
  response = () => ({ status: 403 });
  await send();
  expect(shown().includes('登录状态已过期')).toBe(endsLogin);
  await vi.runAllTimersAsync();
  expect(isLoggedIn()).toBe(!endsLogin);
});

it('sends no requests for pages that close during a logout', async () => {
  let open = () => {};
  const isThere = new Promise<void>((resolve) => {
    open = resolve;
  });
  appNavigator.register({ '/login_code_pwd': () => isThere.then(() => ({ default: () => null })) });
  response = () => ({ status: 403 });
  await getRequest('/orders/1');
  await vi.advanceTimersByTimeAsync(5000);
  expect(isLoggedIn()).toBe(false);
  expect(await getRequest('/orders/1')).toBeNull();
  expect(calls).toHaveLength(1);
  open();
  await vi.advanceTimersByTimeAsync(0);
  await getRequest('/login');
  expect(shown()).toContain('服务器拒绝执行');
});

it('ignores login and maintenance codes of the messaging backend', async () => {
  const maintenancePage = vi.fn(async () => ({ default: () => null }));
  appNavigator.register({ '/maintenance': maintenancePage });
  response = ({ url }) =>
    url.endsWith('/403') ? { status: 403 } : json({ code: Number(url.split('/').pop()) })();
  const responses = await Promise.all(['/-3', '/-24', '/403'].map((path) => postToMessaging(path, {})));
  expect(responses.map((each) => each?.ok)).toEqual([false, false, undefined]);
  await vi.runAllTimersAsync();
  expect(maintenancePage).not.toHaveBeenCalled();
  expect(isLoggedIn()).toBe(true);
  expect(calls[0]?.headers).toMatchObject({ Authorization: 'Bearer null' });
  expect(calls[0]?.headers).not.toHaveProperty('x-client-version');
});

it('drops responses for the previous user', async () => {
  response = () => {
    void saveToken('token 2');
    return { text: '{"code":"0","data":"of user 1"}' };
  };
  expect(await getRequest('/path')).toBeNull();
  expect(overlays.entries).toEqual([]);
});

it('does not log out on the text code "-3"', async () => {
  response = json({ code: '-3', message: '余额不足' });
  expect(await getRequest('/path')).toMatchObject({ ok: false, code: '-3', message: '余额不足' });
  await vi.runAllTimersAsync();
  expect(isLoggedIn()).toBe(true);
});

/** Simulates a connection that breaks after the request was sent. */
const breaks = () => {
  throw new HttpError('connectionError');
};

it.each<{ what: string; checks: ChangeOutcome[]; ok: boolean }>([
  { what: 'was made', checks: ['applied'], ok: true },
  { what: 'arrives late', checks: ['notApplied', 'unknown', 'applied'], ok: true },
  { what: 'was never made', checks: Array(4).fill('notApplied'), ok: false },
  { what: 'stays unknown for a while', checks: [...Array(5).fill('unknown'), 'notApplied'], ok: false },
])('after a lost response, finds out that the change $what', async ({ checks, ok }) => {
  response = breaks;
  const checkApplied = async () => {
    // Errors of the requests made by a check aren't shown.
    await getRequest('/state');
    return checks.shift() ?? 'unknown';
  };
  const change = putRequest('/orders/1', undefined, { checkApplied, invalidates: null });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await change.then((result) => result?.ok)).toBe(ok);
  expect(shown()).not.toContain('网络错误');
  expect(calls.filter(({ url }) => url.includes('/orders/1'))).toHaveLength(1);
});

it('does not report "not submitted" when the connection breaks after sending', async () => {
  response = () => {
    vi.mocked(checkConnectivity).mockResolvedValue('none');
    throw new HttpError('connectionError');
  };
  expect(await postChange('/applications', {}, { checkApplied: null, invalidates: null })).toBeNull();
  expect(shown()).toContain('无网络');
  expect(shown()).not.toContain('操作未提交');

  vi.mocked(checkConnectivity).mockResolvedValue('wifi');
  // Such a check may itself be a step that is otherwise part of a change, such as trying a password.
  const checkApplied = fetchAndCheck(
    () => postRequest('/passwords/try', {}, { isPartOfChange: true }),
    () => true,
  );
  void putRequest('/passwords', {}, { checkApplied, invalidates: null });
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown()).not.toContain('操作未提交');
});

it('sends no change offline, and tells the user so', async () => {
  vi.mocked(checkConnectivity).mockResolvedValue('none');
  expect(
    await putRequest('/orders/1', undefined, { checkApplied: async () => 'unknown', invalidates: null }),
  ).toBeNull();
  expect(calls).toEqual([]);
  // The page also reloads its data at this moment. That must not replace the message.
  await getRequest('/orders/1');
  expect(shown()).toContain('无网络，操作未提交');
});

it('returns rejected changes as errors if the caller shows them', async () => {
  const checkApplied = async () => 'notApplied' as const;
  const change = () =>
    withoutErrorToast(() => putRequest('/orders/1', undefined, { checkApplied, invalidates: null }));
  response = () => ({ status: 404 });
  expect(await change()).toMatchObject({ ok: false, message: '无法连接到服务器' });
  expect(shown()).not.toContain('无法连接到服务器');
  vi.mocked(checkConnectivity).mockResolvedValue('none');
  expect(await change()).toMatchObject({ ok: false, message: '无网络，操作未提交' });
});

it('applies changes to the same entity in order, one at a time', async () => {
  const made: string[] = [];
  response = ({ body }) => {
    if (!String(body).includes('6.50')) return { text: '{"code":"0"}' };
    // The connection breaks, but the service processes the request.
    setTimeout(() => made.push('6.50'), 5000);
    return breaks();
  };
  const put = (notice: string) =>
    putRequest('/notice', notice, {
      checkApplied: async () => (made.includes(notice) ? 'applied' : 'notApplied'),
      invalidates: null,
    }).then(() => made.push(notice));
  void put('6.50');
  void put('6.80');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(made).toEqual(['6.50', '6.50', '6.80']);
});

it('checks an earlier attempt with unknown outcome before sending again', async () => {
  const made: string[] = [];
  let isReadable = false;
  response = ({ body }) => {
    made.push(String(body));
    return breaks();
  };
  const add = () =>
    postChange('/goods', 'oil', {
      checkApplied: async () => (isReadable && made.length > 0 ? 'applied' : 'unknown'),
      invalidates: null,
    });
  const first = add();
  await vi.advanceTimersByTimeAsync(150_000);
  expect(await first).toMatchObject({ ok: false, message: '网络异常，暂时无法确认操作是否完成，请稍后核实' });
  // While nobody knows, the goods could be added twice.
  expect(await add()).toMatchObject({ ok: false, message: '暂时无法确认上次操作是否完成，请稍后重试' });
  isReadable = true;
  expect(await add()).toMatchObject({ ok: true });
  expect(made).toHaveLength(1);
});

it("doesn't add an entry twice if its first outcome can't be checked", async () => {
  response = json({ code: '0' });
  const add = () => postChange('/tyres', '', { checkApplied: async () => 'unknown', invalidates: null });
  const [first, second] = [add(), add()];
  await vi.advanceTimersByTimeAsync(1000);
  expect([await first, await second]).toMatchObject([{ ok: true }, { ok: false, data: 'unknown' }]);
  expect(calls).toHaveLength(1);
});

it('reports HTTP 500 at once, without hiding other errors', async () => {
  response = ({ url }) => ({ status: url.endsWith('/orders/1') ? 500 : 502 });
  const change = putRequest('/orders/1', undefined, {
    checkApplied: async () => 'notApplied',
    invalidates: null,
  });
  await vi.advanceTimersByTimeAsync(0);
  expect(await change).toMatchObject({ ok: false, message: '服务器内部错误，操作未完成，请重试' });

  response = breaks;
  void putRequest('/orders/2', undefined, { checkApplied: async () => 'unknown', invalidates: null });
  await vi.advanceTimersByTimeAsync(1000);
  await getRequest('/export');
  expect(shown()).toContain('网络错误');
});

it("doesn't blame the network if the server is down", async () => {
  response = () => ({ status: 503 });
  const change = putRequest('/notice', '', { checkApplied: async () => 'notApplied', invalidates: null });
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await change).toMatchObject({ ok: false, message: '服务器异常，操作未完成，请重试' });
});

it.each([
  { what: 'a read request', send: () => postRequest('/path', {}), times: 2 },
  { what: 'an SMS code', send: () => sendSmsCode('13800000001', SmsType.signIn), times: 1 },
])('sends $what $times time(s) if responses get lost on returning', async ({ send, times }) => {
  response = breaks;
  setInBackground(false);
  void send();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(calls).toHaveLength(times);
});
