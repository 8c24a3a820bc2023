import { beforeEach, expect, it, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { saveToken } from '#common/session/loginState.ts';
import type { RawResponse } from '#native/http.ts';
import { refreshSite, updateSitePicture } from './api.ts';
import { readSiteInfo } from './models.ts';

/** Functions that respond to the requests, in the order in which they were sent. */
const responses: ((data?: object) => void)[] = [];

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: () =>
    new Promise<RawResponse>((resolve) => {
      responses.push((data) =>
        resolve({ status: 200, statusText: '', headers: {}, text: JSON.stringify({ code: '0', data }) }),
      );
    }),
}));

const requests = (count: number) => vi.waitFor(() => expect(responses).toHaveLength(count));

beforeEach(async () => {
  responses.length = 0;
  await openPreferences();
  await saveToken('token');
});

it('keeps the response to the latest request', async () => {
  const older = refreshSite();
  await requests(1);
  const newer = refreshSite();
  await requests(2);
  responses[1]?.({ siteName: 'new' });
  await newer;
  responses[0]?.({ siteName: 'old' });
  await older;
  expect(readSiteInfo()?.siteName).toBe('new');
});

it('requests the site again if it was changed meanwhile', async () => {
  const site = refreshSite();
  await requests(1);
  const change = updateSitePicture('text');
  await requests(2);
  responses[1]?.();
  await change;
  responses[0]?.({ siteName: 'before' });
  await requests(3);
  responses[2]?.({ siteName: 'after' });
  await site;
  expect(readSiteInfo()?.siteName).toBe('after');
});
