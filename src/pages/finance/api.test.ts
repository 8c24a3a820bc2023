import { beforeEach, expect, it, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { askWallet } from './api.ts';

let answer = {};

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: async () => ({ status: 200, text: JSON.stringify(answer) }),
}));

beforeEach(openPreferences);

it.each([
  { what: 'without a wallet has none', told: { code: '0', data: {} }, cards: { ok: true, data: 'none' } },
  { what: 'whose wallet is unknown is told so', told: { code: '1' }, cards: { ok: false } },
  { what: 'with one has its own', told: { code: '0', data: { id: 7 } }, cards: { ok: true, data: 'of 7' } },
])('a site $what', async ({ told, cards }) => {
  answer = told;
  const ask = async (id: string) => ({ ok: true, code: '0', data: `of ${id}`, message: '' }) as const;
  expect(await askWallet(ask, 'none')).toMatchObject(cards);
});
