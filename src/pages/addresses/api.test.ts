import { expect, it, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { HttpError, type RawRequest } from '#native/http.ts';
import { deleteAddress } from './api.ts';

const lists = [{}, [{ id: '1' }]];

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: async ({ method }: RawRequest) => {
    if (method === 'DELETE') throw new HttpError('connectionError');
    const data = lists.length > 1 ? lists.shift() : lists[0];
    return { status: 200, statusText: '', headers: {}, text: JSON.stringify({ code: '0', data }) };
  },
}));

it("doesn't report an address as deleted after an invalid list", async () => {
  vi.useFakeTimers();
  await openPreferences();
  const deletion = deleteAddress('1');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await deletion).toMatchObject({ ok: false, message: '网络异常，操作未完成，请重试' });
});
