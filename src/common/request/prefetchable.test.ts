import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { saveToken } from '#common/session/loginState.ts';
import { prefetchable } from './prefetchable.ts';

beforeEach(async () => {
  vi.useFakeTimers();
  await openPreferences();
  await saveToken('first');
});
afterEach(() => vi.useRealTimers());

it.each([
  ['the same request', 1, async () => {}, 'ahead'],
  ['the first of two requests only', 1, (fetchState: (site: number) => unknown) => fetchState(1), 'later'],
  ['another request', 2, async () => {}, 'later'],
  ['another login', 1, () => saveToken('second'), 'later'],
  ['a request after more than 10 s', 1, () => vi.advanceTimersByTimeAsync(11_000), 'later'],
])('returns the right response for %s', async (_, site, meanwhile, expected) => {
  let state = 'ahead';
  const fetchState = prefetchable(async (_site: number) => ({ ok: true, data: state }));
  void fetchState.prefetch(1);
  state = 'later';
  await meanwhile(fetchState);
  expect(await fetchState(site)).toEqual({ ok: true, data: expected });
});

it('requests again after a failed prefetch', async () => {
  let response: { ok: boolean } | null = null;
  const fetchState = prefetchable(async () => response);
  void fetchState.prefetch();
  await vi.advanceTimersByTimeAsync(0);
  response = { ok: true };
  expect(await fetchState()).toEqual({ ok: true });
});

it("doesn't prefetch after the page has already sent the request", async () => {
  let state = 'first';
  const fetchState = prefetchable(async () => ({ ok: true, data: state }));
  await fetchState();
  void fetchState.prefetch();
  state = 'later';
  expect((await fetchState()).data).toBe('later');
});
