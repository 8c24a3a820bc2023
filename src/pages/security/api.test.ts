import { beforeEach, expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { LoginAccount, saveCurrentAccount, saveMainAccount } from '#common/session/accounts.ts';
import { saveToken } from '#common/session/loginState.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import { overlays } from '#kv_component_library/overlays/overlays.tsx';
import { HttpError, type RawRequest } from '#native/http.ts';
import { setTradePassword } from './api.ts';

/** The trade password that the service has stored. */
let stored = '';
let isOffline = true;

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  async sendHttp({ url, body }: RawRequest) {
    const { tradePassword } = JSON.parse(String(body ?? '{}'));
    if (url.endsWith('/tradePassword')) stored ||= tradePassword;
    if (isOffline && !url.includes('accountSceneInfo')) throw new HttpError('receiveTimeout');
    const response = url.includes('accountSceneInfo')
      ? { code: 0, data: { accountId: '1', haveScenesTradePassword: 1 } }
      : url.endsWith('/checkTradePassword')
        ? { code: tradePassword === stored ? '0' : '1', message: '交易密码错误' }
        : { code: 1, message: '交易密码已设置' };
    return { status: 200, statusText: '', headers: {}, text: JSON.stringify(response) };
  },
}));

const proof = { telephone: '13800000001', code: '123456', businessType: SmsType.setTradePassword };

beforeEach(async () => {
  vi.useFakeTimers();
  stored = '';
  isOffline = true;
  await openPreferences();
  await saveToken('token');
  const ids = { bizAccountId: '1', accountId: '1', accountName: '13800000001', identity: 1 };
  const account = LoginAccount.read({ ...ids, baseInfo: {} });
  await saveMainAccount(account);
  await saveCurrentAccount(account);
});

test("doesn't take the trade password of an earlier attempt for a new one", async () => {
  const first = setTradePassword('111111', proof);
  await vi.advanceTimersByTimeAsync(1000);
  // Errors of the check aren't shown.
  expect(overlays.entries).toEqual([]);
  await vi.advanceTimersByTimeAsync(200_000);
  expect(await first).toMatchObject({ ok: false, data: 'unknown' });
  isOffline = false;
  expect(await setTradePassword('222222', proof)).toMatchObject({ ok: false, message: '交易密码已设置' });
});

test('reports a new trade password once the network is back', async () => {
  const response = setTradePassword('111111', proof);
  await vi.advanceTimersByTimeAsync(1000);
  isOffline = false;
  await vi.advanceTimersByTimeAsync(3000);
  expect(await Promise.race([response, 'pending'])).toMatchObject({ ok: true });
});
