/*
 * Runs `page` on small lists and checks the page it returns: which rows it holds, which neighbours
 * it has, and how it treats odd parameters.
 */
import { expect, test } from 'vitest';
import { page } from './page.ts';

/**
 * Each entry equals its 1-based row number, so `list`, `startRow` and `endRow` can be compared
 * directly. Pages of 5 hold 5, 5 and 1 entries.
 */
const eleven = Array.from({ length: 11 }, (_, index) => index + 1);

test.each([
  [
    'the first page',
    eleven,
    { pageNum: 1, pageSize: 5 },
    { list: [1, 2, 3, 4, 5], startRow: '1', endRow: '5', hasNextPage: true, nextPage: 2 },
  ],
  [
    'the last page, with parameters as strings',
    eleven,
    { pageNum: '3', pageSize: '5' },
    { list: [11], startRow: '11', endRow: '11', hasNextPage: false, isLastPage: true },
  ],
  [
    'no items after the last page',
    eleven,
    { pageNum: 4, pageSize: 5 },
    { list: [], total: '11', hasNextPage: false, isLastPage: true },
  ],
  [
    'an empty page for an empty list',
    [],
    {},
    { list: [], total: '0', pages: 0, isFirstPage: true, isLastPage: true },
  ],
  [
    'at most 100 items',
    Array<number>(101).fill(0),
    { pageSize: 380 },
    { size: 100, pageSize: 100, hasNextPage: true },
  ],
  [
    'the defaults for invalid parameters',
    eleven,
    { pageNum: -1, pageSize: 'x' },
    { pageNum: 1, pageSize: 10, pages: 2 },
  ],
])('returns %s', (_, records, params, expected) => {
  // Only the fields named in a row are compared, but a `list` must match in full.
  expect(page<number>(records, params)).toMatchObject(expected);
});
