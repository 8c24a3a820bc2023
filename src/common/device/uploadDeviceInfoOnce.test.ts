import { expect, it, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { clearSessionPreferences } from '#common/session/loginState.ts';
import { readDeviceInfo } from '#native/deviceInfo.ts';
import type { RawRequest } from '#native/http.ts';
import { uploadDeviceInfoOnce } from './uploadDeviceInfoOnce.ts';

const reports: unknown[] = [];

vi.mock('#native/deviceInfo.ts', () => ({ readDeviceInfo: vi.fn() }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: async ({ body }: RawRequest) => {
    reports.push(JSON.parse(String(body)));
    return { status: 200, statusText: '', headers: {}, text: '{"code":"0"}' };
  },
}));

it('reports the device once per login, even if its details are unavailable', async () => {
  vi.stubGlobal('navigator', { language: 'iw-IL', onLine: true });
  Object.assign(globalThis, { innerWidth: 375.4, innerHeight: 812, devicePixelRatio: 2 });
  await openPreferences();

  vi.mocked(readDeviceInfo).mockResolvedValueOnce({
    id: 'a1',
    platform: 'Android',
    brand: 'Xiaomi',
    model: 'M2012',
    systemVersion: '14',
    androidSdk: 34,
    textSize: 1.3,
    memory: 6144,
  });
  await uploadDeviceInfoOnce();
  await uploadDeviceInfoOnce();
  expect(reports).toEqual([
    expect.objectContaining({
      deviceType: 'Xiaomi:M2012',
      systemVersion: 'Android 14',
      deviceWidth: 750,
      language: 'he',
      ramSize: 6_442_450_944,
      ramText: '6.0G',
    }),
  ]);

  await clearSessionPreferences();
  vi.mocked(readDeviceInfo).mockRejectedValueOnce(new Error('unavailable'));
  await uploadDeviceInfoOnce();
  expect(reports[1]).toEqual({ 'Error:': 'Failed to get platform version.' });
});
