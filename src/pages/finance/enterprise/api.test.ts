import { expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { setInBackground } from '#kv_component_library/state/appState.ts';
import { HttpError } from '#native/http.ts';
import { submitAlipayAuthCode } from './api.ts';

const { sendHttp } = vi.hoisted(() => ({ sendHttp: vi.fn() }));
vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({ ...(await original<object>()), sendHttp }));

test('submits the code although the phone has closed its connections', async () => {
  vi.useFakeTimers();
  await openPreferences();
  setInBackground(true);
  setInBackground(false);
  const text = '{"code":"0","data":{"openId":"2088"}}';
  sendHttp.mockRejectedValueOnce(new HttpError('connectionError'));
  sendHttp.mockResolvedValue({ status: 200, statusText: '', headers: {}, text });
  const response = submitAlipayAuthCode('code');
  await vi.advanceTimersByTimeAsync(5000);
  expect(await response).toMatchObject({ ok: true, data: { openId: '2088' } });
});
