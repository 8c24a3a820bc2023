import { expect, test, vi } from 'vitest';

vi.mock('./platform.ts', () => ({ onPhone: true, onIos: false }));
vi.mock('./phoneFile.ts', () => ({ requireFreeSpace: async () => {}, deleteFromPhone: async () => {} }));
vi.mock('@capacitor/share', () => ({ Share: {} }));
vi.mock('@capacitor/filesystem', () => ({
  Directory: {},
  Filesystem: {
    /** The server doesn't respond. Without a timeout, Android waits forever. */
    downloadFile: ({ readTimeout }: { readTimeout?: number }) =>
      new Promise((_, reject) => readTimeout && setTimeout(() => reject(new Error('timeout')), readTimeout)),
  },
}));

test('gives up when the server stops responding', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('location', { href: 'https://localhost/' });
  const { shareFile } = await import('./shareFile.ts');
  const onError = vi.fn();
  shareFile({ name: '对账单.pdf', address: '/1.pdf' }).catch(onError);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(onError).toHaveBeenCalled();
});
