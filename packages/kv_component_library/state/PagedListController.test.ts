/*
 * Drives PagedListController against fake services and checks which pages it requests and which
 * items it shows. `service` holds each response back until the test sends it, so a test can act
 * while a request is in flight or answer in the wrong order. `changing` answers without waiting,
 * but from a list that can differ per request, as when entries come and go between two pages.
 * Tests that mark data as stale create the list inside `page.run`, because its query is then
 * registered in `page.queries`.
 */
import { expect, it } from 'vitest';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import type { FetchResult } from './BaseQuery.ts';
import { failures } from './failures.ts';
import {
  type ListPage,
  lastPage,
  PagedListController,
  type PageLoader,
  type PageParams,
} from './PagedListController.ts';

/** A service whose responses the test sends one by one, in any order. */
function service() {
  // In the order of the calls, so `requests[1]` is the second request, whatever page it asked for.
  const requests: { query: PageParams; respond: (page: ListPage<string> | null) => Promise<void> }[] = [];
  const load = (query: PageParams) =>
    new Promise<FetchResult<ListPage<string>>>((resolve) => {
      requests.push({
        query,
        respond: async (page) => {
          resolve(page && { ok: true, data: page });
          // The timer fires after the pending promise callbacks, so the list has processed the
          // response when `respond` resolves.
          await new Promise((done) => setTimeout(done));
        },
      });
    });
  return { requests, load, pages: () => requests.map(({ query }) => query.pageNum) };
}

/**
 * With two entries per page, a few letters fill several pages. `isLast` keeps its default, so a
 * short page doesn't end the list.
 */
const listOf = (load: PageLoader<string>) =>
  new PagedListController<string>('untagged', load, { id: (item) => item, pageSize: 2 });

it('loads pages until one is empty', async () => {
  const { requests, load, pages } = service();
  const list = listOf(load);
  void list.refresh();
  await requests[0]?.respond({ list: ['a', 'b'] });
  void list.loadMore();
  // Ignored, because the list is still loading page 2. Without that check, `pages()` would contain
  // an extra request.
  void list.loadMore();
  await requests[1]?.respond({ list: ['c'] });
  void list.loadMore();
  await requests[2]?.respond({ list: [] });
  // Ignored as well: the empty page 3 has set the state to 'end'.
  void list.loadMore();
  expect(pages()).toEqual([1, 2, 3]);
  expect({ items: list.items, state: list.state }).toEqual({ items: ['a', 'b', 'c'], state: 'end' });
});

it('retries the page that failed', async () => {
  const { requests, load, pages } = service();
  const list = listOf(load);
  void list.refresh();
  await requests[0]?.respond({ list: ['a'] });
  void list.loadMore();
  await requests[1]?.respond(null);
  expect(list.state).toBe('failed');
  // The data isn't stale, so the retry repeats the failed `loadMore`, which asks for page 2 again.
  failures.retry();
  await requests[2]?.respond({ list: ['b'] });
  expect(pages()).toEqual([1, 2, 2]);
  expect(list.items).toEqual(['a', 'b']);
});

it('reloads the list instead of retrying a page of stale data', async () => {
  const { requests, load, pages } = service();
  const page = new Lifetime();
  const list = page.run(() => listOf(load));
  void list.refresh();
  await requests[0]?.respond({ list: ['b', 'c'] });
  void list.loadMore();
  await requests[1]?.respond(null);
  // Works on a failed list too, since the failed fetch can still be repeated. The retry now finds
  // a stale reason and calls `refetch`, which starts at page 1.
  for (const pageQuery of page.queries) pageQuery.markStale('tooOld');
  failures.retryNetworkErrors();
  await requests[2]?.respond({ list: ['a', 'b'] });
  expect([pages(), list.items, list.state]).toEqual([[1, 2, 1], ['a', 'b'], 'idle']);
});

it("shows the latest request's items even if an older response arrives later", async () => {
  const { requests, load } = service();
  const list = listOf(load);
  void list.refresh();
  await requests[0]?.respond({ list: ['old 1'] });
  void list.loadMore();
  void list.refresh();
  await requests[2]?.respond({ list: ['new 1'] });
  // Answers the `loadMore` that the second `refresh` has replaced. If it counted, 'old 2' would
  // appear and the next page would be 3.
  await requests[1]?.respond({ list: ['old 2'] });
  expect(list.items).toEqual(['new 1']);
  void list.loadMore();
  expect(requests[3]?.query.pageNum).toBe(2);
});

/** A service whose list changes with each request. */
function changing(...lists: string[][]) {
  const requests: number[] = [];
  const load: PageLoader<string> = async ({ pageNum, pageSize }) => {
    // Once the lists are used up, the last one answers all further requests.
    const list = lists[Math.min(requests.length, lists.length - 1)] ?? [];
    requests.push(pageNum);
    const page = list.slice((pageNum - 1) * pageSize, pageNum * pageSize);
    // The total is sent as a string of digits, so these tests also cover its conversion to a
    // number.
    return { ok: true, data: { list: page, total: String(list.length) } };
  };
  return { requests, list: listOf(load) };
}

it('refetches all loaded pages', async () => {
  const { requests, list } = changing(['a', 'b', 'c', 'd', 'e']);
  await list.refresh();
  await list.loadMore();
  await list.refetch();
  await list.loadMore();
  expect(requests).toEqual([1, 2, 1, 2, 3]);
  expect(list.items).toEqual(['a', 'b', 'c', 'd', 'e']);
});

// Two pages were read at a total of 10. The refetch gets 'nmab' and a total of 12, so ceil(2 / 2)
// = 1 page was added, and page 3 brings 'cd'.
it('refetches down to the previous position when new items were added', async () => {
  const { list } = changing([...'abcdefghij'], [...'abcdefghij'], [...'nmabcdefghij']);
  await list.refresh();
  await list.loadMore();
  // Refetching may load additional pages. They don't count as the user's position, so the next refetch
  // doesn't load even more.
  for (let time = 0; time < 3; time++) await list.refetch();
  expect(list.items.join('')).toBe('nmabcd');
});

// At most 5 pages are kept. In the first case, 2 read pages plus ceil(1 / 2) = 1 added page fit,
// so 3 requests are made. Six read pages exceed the limit at once. In the last case, the first
// response reveals 5 added pages, and 1 + 5 is too many, so the list stays at page 1.
it.each([
  { what: 'two pages were loaded', read: 2, news: 'z', requests: 3, shown: 'zabcde', resets: 0 },
  { what: 'six pages were loaded', read: 6, news: '', requests: 1, shown: 'ab', resets: 1 },
  {
    what: 'five new pages were added on top',
    read: 1,
    news: 'zyxwvutsrq',
    requests: 1,
    shown: 'zy',
    resets: 1,
  },
])('after a long absence, restores the position or resets the list: $what', async (given) => {
  let all = 'abcdefghijklmnop';
  let requests = 0;
  const load: PageLoader<string> = async ({ pageNum }) => {
    requests++;
    return { ok: true, data: { list: [...all].slice(pageNum * 2 - 2, pageNum * 2), total: all.length } };
  };
  const page = new Lifetime();
  const list = page.run(() => listOf(load));
  await list.refresh();
  for (let page = 1; page < given.read; page++) await list.loadMore();
  all = given.news + all;
  // From here on, only the requests of `refetch` count.
  requests = 0;
  for (const pageQuery of page.queries) pageQuery.markStale('tooOld');
  await list.refetch();
  const { requests: expectedRequests, shown, resets } = given;
  expect({ requests, shown: list.items.join(''), resets: list.scrollResets }).toEqual({
    requests: expectedRequests,
    shown,
    resets,
  });
});

// With one new item, page 1 is 'na', which overlaps the known 'abcd'. The merged 'nabcd' has 5
// items, so the next page is floor(5 / 2) + 1 = 3. It brings 'de', of which 'd' is already known.
// With three new items, 'nm' has no overlap, so page 2 is needed as well.
it.each([
  { what: 'one new item', later: 'nabcdef', requests: [1, 2, 1, 3], shown: 'nabcde' },
  { what: 'more than a page of new items', later: 'nmoabcdef', requests: [1, 2, 1, 2, 4], shown: 'nmoabcde' },
])('adds new items at the top without gaps: $what', async ({ later, requests, shown }) => {
  const service = changing([...'abcdef'], [...'abcdef'], [...later]);
  await service.list.refresh();
  await service.list.loadMore();
  await service.list.loadNewer();
  await service.list.loadMore();
  expect([service.requests, service.list.items.join('')]).toEqual([requests, shown]);
});

// `loadMore` compares the number of repeated items with the growth of the total. In the first case
// both are 1, so 'c' is simply added. In the second, page 2 holds only known items, so page 3 is
// fetched too. In the last two, nothing is repeated but the total changes by -1 or 1, so both
// pages are loaded again.
it.each([
  { what: 'a new entry pushes others down', first: 'abcd', later: 'nabcd', shown: 'abc' },
  { what: 'a whole page of new items does', first: 'abcd', later: 'nmabcd', shown: 'abcd' },
  { what: 'an item leaves and others move up', first: 'abcde', later: 'bcde', shown: 'bcde' },
  { what: 'both happens', first: 'abcd', later: 'nmcde', shown: 'nmcd' },
])('contains each item exactly once when $what', async ({ first, later, shown }) => {
  const { list } = changing([...first], [...later]);
  await list.refresh();
  await list.loadMore();
  expect(list.items.join('')).toBe(shown);
});

it('keeps replace() and remove() made while the next page loads', async () => {
  const { requests, load } = service();
  const list = new PagedListController<string>('untagged', load, {
    id: (item) => item.toLowerCase(),
    pageSize: 2,
  });
  void list.refresh();
  await requests[0]?.respond({ list: ['a', 'b'] });
  void list.loadMore();
  // The request has already captured the items 'a' and 'b', so its result would undo both changes
  // if they weren't applied again when it arrives.
  list.replace('A');
  list.remove('b');
  await requests[1]?.respond({ list: ['c'] });
  expect(list.items).toEqual(['A', 'c']);
});

// Page 2 of the shorter list is just 'd', and 'c' has moved up to page 1. The total fell from 4 to
// 3 without repeated items, which triggers a reload of both pages.
it('misses no item after one was removed', async () => {
  const { list } = changing(['a', 'b', 'c', 'd'], ['b', 'c', 'd']);
  await list.refresh();
  list.remove('a');
  await list.loadMore();
  expect(list.items).toEqual(['b', 'c', 'd']);
});

// The first `loadMore` tries pages 2 and 3, then reloads two pages because the total grew by 2
// while 4 items were repeated. That makes 5 requests with the first one. As nothing new was found,
// the list ends and the other turns do nothing.
it('stops when a service repeats the same page forever', async () => {
  let requests = 0;
  const list = listOf(async () => {
    requests++;
    return { ok: true, data: { list: ['a', 'b'], total: 100 + requests } };
  });
  await list.refresh();
  for (let turn = 0; turn < 5; turn++) await list.loadMore();
  expect([list.state, requests < 6]).toEqual(['end', true]);
});

it('keeps its items when reloading fails', async () => {
  const { requests, load } = service();
  const list = listOf(load);
  void list.refresh();
  await requests[0]?.respond({ list: ['a'] });
  void list.reload();
  await requests[1]?.respond(null);
  expect({ items: list.items, state: list.state }).toEqual({ items: ['a'], state: 'failed' });
});

// By the `pages` rule, page 1 of 3 isn't the last one. The empty list must end it anyway.
it('ends at an empty page even if the service announces more', async () => {
  const list = new PagedListController<string>(
    'untagged',
    async () => ({ ok: true, data: { list: [], pages: 3 } }),
    { id: (item) => item, isLast: lastPage.pages },
  );
  await list.refresh();
  expect([list.state, list.isEmpty]).toEqual(['end', true]);
});

// The service holds three items but reports a total of 2. Unless `exceedsTotal` is set, the list
// is complete after 'ab' and 'c' is not requested.
it.each([
  { exceedsTotal: false, requests: 1, shown: 'ab' },
  { exceedsTotal: true, requests: 3, shown: 'abc' },
])('ends at the announced total or at an empty page: $shown', async (given) => {
  let requests = 0;
  const load: PageLoader<string> = async ({ pageNum }) => {
    requests++;
    return { ok: true, data: { list: [...'abc'].slice(pageNum * 2 - 2, pageNum * 2), total: 2 } };
  };
  const { exceedsTotal } = given;
  const list = new PagedListController<string>('untagged', load, {
    id: (item) => item,
    pageSize: 2,
    exceedsTotal,
  });
  await list.refresh();
  for (let turn = 0; turn < 4; turn++) await list.loadMore();
  expect({ exceedsTotal, requests, shown: list.items.join('') }).toEqual(given);
});

it('stays empty during a reload until items arrive', async () => {
  const { requests, load } = service();
  const list = listOf(load);
  void list.refresh();
  // Not known to be empty yet, because `refresh` clears `isComplete`. `reload` leaves it set, so
  // the list below stays empty while it loads.
  expect(list.isEmpty).toBe(false);
  await requests[0]?.respond({ list: [] });
  void list.reload();
  expect(list.isEmpty).toBe(true);
  await requests[1]?.respond({ list: ['a'] });
  expect(list.isEmpty).toBe(false);
});

/**
 * The rules are called directly here, without the check for empty pages that the list adds. As
 * page 2 is requested, `pages: 3` means that one more follows.
 */
const query = { pageNum: 2, pageSize: 2 };
it.each([
  { rule: 'empty', page: { list: ['a'] }, last: false },
  { rule: 'empty', page: { list: [] }, last: true },
  { rule: 'short', page: { list: ['a'] }, last: true },
  { rule: 'short', page: { list: ['a', 'b'] }, last: false },
  { rule: 'hasNextPage', page: { list: ['a'], hasNextPage: true }, last: false },
  { rule: 'hasNextPage', page: { list: ['a', 'b'], hasNextPage: false }, last: true },
  { rule: 'pages', page: { list: ['a', 'b'], pages: 3 }, last: false },
  { rule: 'pages', page: { list: ['a', 'b'], pages: 2 }, last: true },
] as const)('rule "$rule" treats $page as the last page: $last', ({ rule, page, last }) => {
  expect(lastPage[rule](page, query)).toBe(last);
});
