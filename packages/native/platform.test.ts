import { expect, test, vi } from 'vitest';

test('returns a plugin that the phone has, otherwise undefined', async () => {
  vi.stubGlobal('androidBridge', {});
  vi.stubGlobal('Capacitor', {
    isNativePlatform: () => true,
    getPlatform: () => 'android',
    PluginHeaders: [{ name: 'Wechat', methods: [{ name: 'registerApp', rtype: 'promise' }] }],
    nativePromise: async (...call: unknown[]) => call,
  });
  const { findPlugin } = await import('./platform.ts');
  const wechat = await findPlugin<{ registerApp(options: object): Promise<unknown> }>('Wechat');
  expect(await wechat?.registerApp({ appId: 'a' })).toEqual(['Wechat', 'registerApp', { appId: 'a' }]);
  expect(await findPlugin('OneTapLogin')).toBeUndefined();
});
