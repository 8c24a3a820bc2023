import { beforeEach, expect, it, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { saveToken } from '#common/session/loginState.ts';
import type { RawResponse } from '#native/http.ts';
import { refreshSite, updateSitePicture } from './api.ts';
import { readSiteInfo } from './models.ts';

/** Answer what has been asked, in that order. */
const answers: ((data?: object) => void)[] = [];

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: () =>
    new Promise<RawResponse>((resolve) => {
      answers.push((data) =>
        resolve({ status: 200, statusText: '', headers: {}, text: JSON.stringify({ code: '0', data }) }),
      );
    }),
}));

const asked = (count: number) => vi.waitFor(() => expect(answers).toHaveLength(count));

beforeEach(async () => {
  answers.length = 0;
  await openPreferences();
  await saveToken('token');
});

it('of two answers keeps the one that was asked for last', async () => {
  const older = refreshSite();
  await asked(1);
  const newer = refreshSite();
  await asked(2);
  answers[1]?.({ siteName: 'new' });
  await newer;
  answers[0]?.({ siteName: 'old' });
  await older;
  expect(readSiteInfo()?.siteName).toBe('new');
});

it('asks again when something has been changed meanwhile', async () => {
  const site = refreshSite();
  await asked(1);
  const change = updateSitePicture('text');
  await asked(2);
  answers[1]?.();
  await change;
  answers[0]?.({ siteName: 'before' });
  await asked(3);
  answers[2]?.({ siteName: 'after' });
  await site;
  expect(readSiteInfo()?.siteName).toBe('after');
});
