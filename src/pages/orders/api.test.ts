import { expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { saveToken } from '#common/session/loginState.ts';
import { HttpError, type RawRequest } from '#native/http.ts';
import { requestOrderCancel } from './api.ts';

let isOffline = true;
vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  async sendHttp({ method }: RawRequest) {
    // The service has cancelled the order, but the response gets lost.
    if (isOffline) throw new HttpError('connectionError');
    const refusal = { code: '1', message: '订单状态已变化' };
    const response = method === 'GET' ? { code: '0', data: { id: '7', state: 'cancel' } } : refusal;
    return { status: 200, statusText: '', headers: {}, text: JSON.stringify(response) };
  },
}));

test('reports an order as cancelled although the retry has another reason', async () => {
  vi.useFakeTimers();
  await openPreferences();
  await saveToken('token');
  const first = requestOrderCancel('7', '其他');
  await vi.advanceTimersByTimeAsync(200_000);
  expect(await first).toMatchObject({ ok: false, data: 'unknown' });
  isOffline = false;
  expect(await requestOrderCancel('7', '用户下错单')).toMatchObject({ ok: true });
});
