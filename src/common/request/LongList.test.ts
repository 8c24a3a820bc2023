import { expect, test } from 'vitest';
import { anything } from '#common/models/model.ts';
import { joinAnswer, longListOf } from './decodeLongList.ts';
import { findEntries } from './findEntries.ts';

function decode(text: string) {
  const bytes = new TextEncoder().encode(text);
  return joinAnswer({ bytes: bytes.buffer, entries: findEntries(bytes) }) as { data: { list: unknown } };
}

function listIn(text: string) {
  const list = longListOf(anything).read(decode(text).data.list);
  return { list, entries: Array.from({ length: list?.length ?? 0 }, (_, index) => list?.at(index)) };
}

const row = { id: '1', note: '}]},{"\\', name: '柴油', tags: [{ a: 1 }, []] };

test.each([
  ['lists within entries, and brackets in texts', [row, { ...row, id: '2' }, row]],
  ['an empty list', []],
])('%s', (_, list) => {
  const answer = { code: '0', data: { total: '2', list, pages: 1 }, message: '成功}' };
  const text = JSON.stringify(answer);
  expect(listIn(text).entries).toEqual(list);
  expect(decode(text)).toMatchObject({ ...answer, data: { total: '2', pages: 1 } });
});

test('an answer without a list, and ids of 19 digits', () => {
  expect(decode('{"code":"1","data":null}')).toEqual({ code: '1', data: null });
  const { entries } = listIn('{"data":{"list":[{"id":1234567890123456789}]}}');
  expect(entries).toEqual([{ id: '1234567890123456789' }]);
});

test('an entry that cannot be read leaves the others, and a newer state takes its place', () => {
  const { list, entries } = listIn('{"data":{"list":[{"id":"1"},{"id":},{"id":"3"}]}}');
  expect(entries).toEqual([{ id: '1' }, undefined, { id: '3' }]);
  list?.replace(entries[2], { id: '4' });
  expect(list?.at(2)).toEqual({ id: '4' });
});
