import { expect, test, vi } from 'vitest';
import { anything } from '#common/models/model.ts';
import { decodeLongList, longListOf } from './decodeLongList.ts';
import type { LongList } from './LongList.ts';

async function decode(text: string) {
  const answer = (await decodeLongList(new Blob([text]))) as { data: { list: unknown } };
  const list = longListOf(anything).read(answer.data.list) as LongList;
  return { answer, list };
}

const entriesOf = (list: LongList) => Array.from({ length: list.length }, (_, index) => list.at(index));

const row = { id: '1', note: '}]},{"\\', name: '柴油', tags: [{ a: 1 }, []] };

test.each([
  ['thousands of entries with lists, and brackets in texts', Array(5000).fill(row)],
  ['an entry longer than a piece', [{ id: '2', note: '油'.repeat(20_000) }, row]],
  ['a few entries', [row, row]],
  ['an empty list', []],
])('%s', async (_, rows) => {
  const sent = { code: '0', data: { total: '2', list: rows, pages: 1 }, message: '成功}' };
  const { answer, list } = await decode(JSON.stringify(sent));
  expect({ ...answer, data: { ...answer.data, list: rows } }).toEqual(sent);
  expect(entriesOf(list)).toEqual(rows.slice(0, list.length));
  await vi.waitUntil(() => list.isComplete);
  expect(entriesOf(list)).toEqual(rows);
});

test('an answer without a list, and ids of 19 digits', async () => {
  expect(await decodeLongList(new Blob(['{"code":"1","data":null}']))).toEqual({ code: '1', data: null });
  const { list } = await decode('{"data":{"list":[{"id":1234567890123456789}]}}');
  expect(list.at(0)).toEqual({ id: '1234567890123456789' });
});

test('an entry that cannot be read leaves the others, and a newer state takes its place', async () => {
  const { list } = await decode('{"data":{"list":[{"id":"1"},{"id":},{"id":"3"}]}}');
  expect(entriesOf(list)).toEqual([{ id: '1' }, undefined, { id: '3' }]);
  list.replace((entry) => entry === list.at(2), { id: '4' });
  expect(list.at(2)).toEqual({ id: '4' });
});
