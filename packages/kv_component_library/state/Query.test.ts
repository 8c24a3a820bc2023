/*
 * Checks how a Query deals with overlapping loads, failures, stale data and the end of its page.
 * The fake fetchers either hand their `resolve` functions to the test, which then picks the order
 * of the responses, or record their arguments, which shows what was fetched again. Queries that a
 * page should own are created inside `page.run`, so that `page.dispose` ends them and
 * `page.queries` lists them.
 */
import { expect, it } from 'vitest';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import type { FetchResult } from './BaseQuery.ts';
import { failures } from './failures.ts';
import { Query } from './Query.ts';

/**
 * Lets pending promise callbacks run, for fetches that the test can't await itself.
 */
const done = () => new Promise((resolve) => setTimeout(resolve));

it("shows the latest request's data even if an older response arrives later", async () => {
  const responses: ((shownErrors: FetchResult<string>) => void)[] = [];
  const price = new Query(
    'untagged',
    (_goods: string) => new Promise<FetchResult<string>>((r) => responses.push(r)),
  );
  const older = price.load('diesel');
  const newer = price.load('gas');
  responses[1]?.({ ok: true, data: 'gas 5' });
  responses[0]?.({ ok: true, data: 'diesel 7' });
  // The overtaken load resolves to false although its response was fine, so a caller can tell that
  // its data wasn't used.
  expect([await older, await newer, price.data]).toEqual([false, true, 'gas 5']);

  void price.load('diesel');
  // Makes the fetch number of the running load outdated, so its response is dropped when it
  // arrives.
  price.reset();
  responses[2]?.({ ok: true, data: 'diesel 7' });
  await done();
  expect(price.data).toBeUndefined();
});

it('shows an error once for overlapping loads', async () => {
  const responses: ((shownErrors: FetchResult<string>) => void)[] = [];
  const fees = new Query('untagged', () => new Promise<FetchResult<string>>((r) => responses.push(r)));
  const shownErrors: string[] = [];
  const fetcher = async () => {
    await fees.load();
    fees.showError('查询失败', (reason) => shownErrors.push(reason));
  };
  const fetched = [fetcher(), fetcher()];
  responses[1]?.({ ok: false, message: '系统维护中' });
  await fetched[1];
  // The older load also gets an error, but it was replaced, so its message isn't stored. The newer
  // one's message was cleared when it was shown, so the second `showError` has nothing to show.
  responses[0]?.({ ok: false, message: '系统维护中' });
  await fetched[0];
  expect(shownErrors).toEqual(['系统维护中']);
});

it('retries a failed request until its page is closed', async () => {
  const page = new Lifetime();
  let response: FetchResult<string> = null;
  const fetched: string[] = [];
  const fetcher = async (id: string) => {
    fetched.push(id);
    return response;
  };
  const site = page.run(() => new Query('untagged', fetcher));
  await site.load('7');
  expect(site.state).toBe('failed');
  // The fetcher reads this variable at each call, so the retry succeeds with the same argument.
  response = { ok: true, data: 'site 7' };
  failures.retry();
  await done();
  expect([site.data, site.state]).toEqual(['site 7', 'idle']);

  response = null;
  await site.load('8');
  // Takes the retry of site 8 out of `failures`, so the next `retry` fetches nothing.
  page.dispose();
  failures.retry();
  expect(fetched).toEqual(['7', '7', '8']);
});

it('refetches the displayed data after a failed request for other data', async () => {
  const page = new Lifetime();
  let response: FetchResult<string> = { ok: true, data: 'diesel' };
  const fetched: string[] = [];
  const fetcher = async (goods: string) => {
    fetched.push(goods);
    return response;
  };
  const price = page.run(() => new Query('untagged', fetcher));
  const renew = () => {
    price.markStale('changed');
    price.refetchIfStale();
  };
  await price.load('diesel');
  response = null;
  await price.load('gas');
  // The latest fetch, for gas, has failed, so the query repeats the one for diesel, whose data is
  // still shown.
  renew();
  await done();
  void price.load('gas');
  // Now gas is still loading, not failed. The user is waiting for it, so gas is what gets
  // repeated.
  renew();
  expect(fetched).toEqual(['diesel', 'gas', 'diesel', 'gas', 'gas']);
});

it('refetches stale data, but not after reset()', async () => {
  const page = new Lifetime();
  const fetched: string[] = [];
  const fetcher = async (id: string) => {
    fetched.push(id);
    return { ok: true, data: id } as const;
  };
  // The third query is never loaded. Like the one that was reset, it has no fetch to repeat, so
  // `markStale` ignores it.
  const [shown, dropped] = page.run(() => Array.from({ length: 3 }, () => new Query('untagged', fetcher)));
  await shown?.load('6');
  await shown?.load('7');
  await dropped?.load('8');
  dropped?.reset();
  for (const query of page.queries) {
    query.markStale('changed');
    query.refetchIfStale();
    // The refetch is already running.
    query.refetchIfStale();
  }
  expect(fetched).toEqual(['6', '7', '8', '7']);
  expect(shown?.data).toBe('7');
});

it('retries rejected requests only on a tap, not when back online', async () => {
  let fetched = 0;
  const refuse = async (): Promise<FetchResult<string>> => {
    fetched++;
    return { ok: false, message: '站点不存在' };
  };
  const site = new Query('untagged', refuse);
  await site.load();
  // The service did answer, so the failure isn't a network error and being back online wouldn't
  // change the result.
  failures.retryNetworkErrors();
  expect(fetched).toBe(1);
  failures.retry();
  expect(fetched).toBe(2);
});
