import { expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { fetchEstimatedWriteOff } from './api.ts';

const { answer } = vi.hoisted(() => ({ answer: { data: '' as unknown } }));
vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: async () => ({
    status: 200,
    statusText: '',
    headers: {},
    text: JSON.stringify({ code: 200, ...answer }),
  }),
}));

test.each([
  ['60.5', 60.5],
  ['', 0],
  [null, 0],
])('reads the estimated redemptions %j as %d litres', async (data, litres) => {
  await openPreferences();
  answer.data = data;
  expect(await fetchEstimatedWriteOff()).toMatchObject({ ok: true, data: litres });
});
