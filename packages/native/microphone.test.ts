import { expect, test, vi } from 'vitest';

const stored = vi.hoisted(() => new Map<string, string>());
vi.mock('./platform.ts', () => ({ onPhone: true }));
vi.mock('./storage.ts', () => ({
  openStorage: async () => ({
    get: (key: string) => stored.get(key) ?? null,
    set: async (key: string, value: string) => void stored.set(key, value),
    remove: async (key: string) => void stored.delete(key),
  }),
}));

test('remembers after a restart that the microphone is allowed', async () => {
  let isAllowed = true;
  const open = async () => {
    if (!isAllowed) throw new DOMException('no', 'NotAllowedError');
    return { getTracks: () => [] };
  };
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia: open } });
  const restart = () => {
    vi.resetModules();
    return import('./permissions.ts');
  };
  let app = await restart();
  expect(await app.readPermission('microphone')).toBe('denied');
  expect(await app.requestPermission('microphone')).toBe('granted');
  app = await restart();
  expect(await app.readPermission('microphone')).toBe('granted');
  isAllowed = false;
  const { recordSound } = await import('./recordSound.ts');
  await expect(recordSound()).rejects.toThrow('no');
  expect(await app.readPermission('microphone')).toBe('denied');
});
