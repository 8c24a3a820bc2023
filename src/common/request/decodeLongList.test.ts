import { expect, test } from 'vitest';
import { anything } from '#common/models/model.ts';
import { decodeLongList, piecesOf } from './decodeLongList.ts';

async function decode(text: string) {
  const answer = (await decodeLongList(new Blob([text]))) as { data: { list: unknown } };
  const list: unknown[] = [];
  for await (const piece of piecesOf(anything).read(answer.data.list)) list.push(...piece);
  return { ...answer, data: { ...answer.data, list } };
}

const row = { id: '1', note: '}]},{"\\', name: '柴油', tags: [{ a: 1 }] };
/** Their odd length puts the cuts between pieces at every place of a row. */
const manyRows = Array(20_000).fill(row);

test.each([
  ['thousands of rows with lists, and brackets in texts', manyRows],
  ['a row longer than a piece', [row, { id: '2', note: '油'.repeat(20_000) }, row]],
  ['an empty list', []],
])('%s', async (_, list) => {
  const answer = { code: '0', data: { total: '2', list, pages: 1 }, message: '成功}' };
  expect(await decode(JSON.stringify(answer))).toEqual(answer);
});

test('an answer without a list, and ids of 19 digits', async () => {
  expect(await decodeLongList(new Blob(['{"code":"1","data":null}']))).toEqual({ code: '1', data: null });
  const { data } = await decode('{"data":{"list":[{"id":1234567890123456789}]}}');
  expect(data.list).toEqual([{ id: '1234567890123456789' }]);
});
