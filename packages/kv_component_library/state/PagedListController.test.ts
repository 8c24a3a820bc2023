import { expect, it } from 'vitest';
import { type ListPage, lastPage, PagedListController, type PageQuery } from './PagedListController.ts';

/** A service whose answers a test gives one by one, in any order. */
function service() {
  const asked: { query: PageQuery; answer: (page: ListPage<string> | null) => Promise<void> }[] = [];
  const load = (query: PageQuery) =>
    new Promise<ListPage<string> | null>((resolve) => {
      asked.push({
        query,
        answer: async (page) => {
          resolve(page);
          await new Promise((done) => setTimeout(done));
        },
      });
    });
  return { asked, load, pages: () => asked.map(({ query }) => query.pageNum) };
}

it('collects pages until an empty one and asks for no more', async () => {
  const { asked, load, pages } = service();
  const list = new PagedListController(load);
  void list.refresh();
  await asked[0]?.answer({ list: ['a', 'b'] });
  void list.loadMore();
  void list.loadMore();
  await asked[1]?.answer({ list: ['c'] });
  void list.loadMore();
  await asked[2]?.answer({ list: [] });
  void list.loadMore();
  expect(pages()).toEqual([1, 2, 3]);
  expect({ items: list.items, state: list.state }).toEqual({ items: ['a', 'b', 'c'], state: 'end' });
});

it('asks again for the page that failed', async () => {
  const { asked, load, pages } = service();
  const list = new PagedListController(load);
  void list.refresh();
  await asked[0]?.answer({ list: ['a'] });
  void list.loadMore();
  await asked[1]?.answer(null);
  expect(list.state).toBe('failed');
  void list.loadMore();
  await asked[2]?.answer({ list: ['b'] });
  expect(pages()).toEqual([1, 2, 2]);
  expect(list.items).toEqual(['a', 'b']);
});

it('shows what was asked for last, whatever arrives last', async () => {
  const { asked, load } = service();
  const list = new PagedListController(load);
  void list.refresh();
  await asked[0]?.answer({ list: ['old 1'] });
  void list.loadMore();
  void list.refresh();
  await asked[2]?.answer({ list: ['new 1'] });
  await asked[1]?.answer({ list: ['old 2'] });
  expect(list.items).toEqual(['new 1']);
  void list.loadMore();
  expect(asked[3]?.query.pageNum).toBe(2);
});

it('is updated as far as it was loaded', async () => {
  const { asked, load } = service();
  const list = new PagedListController(load, { pageSize: 2 });
  void list.refresh();
  await asked[0]?.answer({ list: ['a', 'b'] });
  void list.loadMore();
  await asked[1]?.answer({ list: ['c', 'd'] });
  void list.update();
  await asked[2]?.answer({ list: ['a', 'b', 'c', 'd'] });
  void list.loadMore();
  expect(asked.slice(2).map(({ query }) => query)).toEqual([
    { pageNum: 1, pageSize: 4 },
    { pageNum: 3, pageSize: 2 },
  ]);
});

it('keeps its items when it is pulled down without a network', async () => {
  const { asked, load } = service();
  const list = new PagedListController(load);
  void list.refresh();
  await asked[0]?.answer({ list: ['a'] });
  void list.reload();
  await asked[1]?.answer(null);
  expect({ items: list.items, state: list.state }).toEqual({ items: ['a'], state: 'failed' });
});

it('is known to be empty until something else arrives', async () => {
  const { asked, load } = service();
  const list = new PagedListController(load);
  void list.refresh();
  expect(list.isEmpty).toBe(false);
  await asked[0]?.answer({ list: [] });
  void list.reload();
  expect(list.isEmpty).toBe(true);
  await asked[1]?.answer({ list: ['a'] });
  expect(list.isEmpty).toBe(false);
});

const query = { pageNum: 2, pageSize: 2 };
it.each([
  { rule: 'empty', page: { list: ['a'] }, last: false },
  { rule: 'empty', page: { list: null }, last: true },
  { rule: 'short', page: { list: ['a'] }, last: true },
  { rule: 'short', page: { list: ['a', 'b'] }, last: false },
  { rule: 'hasNextPage', page: { list: ['a'], hasNextPage: true }, last: false },
  { rule: 'hasNextPage', page: { list: ['a', 'b'], hasNextPage: false }, last: true },
  { rule: 'pages', page: { list: ['a', 'b'], pages: 3 }, last: false },
  { rule: 'pages', page: { list: ['a', 'b'], pages: 2 }, last: true },
] as const)('by the rule "$rule" $page is the last page: $last', ({ rule, page, last }) => {
  expect(lastPage[rule](page, query)).toBe(last);
});
