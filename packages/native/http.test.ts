import { expect, test, vi } from 'vitest';

vi.mock('./platform.ts', () => ({ onPhone: true, onIos: false }));
vi.mock('./uploadFromPhone.ts', () => ({
  // An upload that stalls and goes on later.
  async uploadFromPhone(_call: object, _form: FormData, onSent: (sent: number, total: number) => void) {
    onSent(1, 9);
    await new Promise((resolve) => setTimeout(resolve, 60_000));
    onSent(5, 9);
  },
}));

test('reports no progress after an upload has failed', async () => {
  vi.useFakeTimers();
  vi.stubGlobal(
    'XMLHttpRequest',
    class {
      abort() {}
    },
  );
  const { sendHttp } = await import('./http.ts');
  const body = new FormData();
  body.append('file', new File([], '磅单.jpg'));
  const events: unknown[] = [];
  const timeouts = { connectTimeout: 15_000, sendTimeout: 30_000, receiveTimeout: 15_000 };
  const onSent = (bytes: number) => events.push(bytes);
  sendHttp({ method: 'POST', url: '/file', headers: {}, body, ...timeouts, onSent }).catch(({ kind }) =>
    events.push(kind),
  );
  await vi.advanceTimersByTimeAsync(100_000);
  expect(events).toEqual([1, 'sendTimeout']);
});
