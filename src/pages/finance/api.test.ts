import { beforeEach, expect, it, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { fetchFromWallet } from './api.ts';

let response = {};

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: async () => ({ status: 200, text: JSON.stringify(response) }),
}));

beforeEach(openPreferences);

it.each([
  {
    what: 'without a wallet',
    walletResponse: { code: '0', data: {} },
    cards: { ok: true, data: 'none' },
  },
  { what: "whose wallet can't be loaded", walletResponse: { code: '1' }, cards: { ok: false } },
  {
    what: 'with a wallet',
    walletResponse: { code: '0', data: { id: 7 } },
    cards: { ok: true, data: 'of 7' },
  },
])('fetches from the wallet of a site $what', async ({ walletResponse, cards }) => {
  response = walletResponse;
  const fetcher = async (id: string) => ({ ok: true, code: '0', data: `of ${id}`, message: '' }) as const;
  expect(await fetchFromWallet(fetcher, 'none')).toMatchObject(cards);
});
