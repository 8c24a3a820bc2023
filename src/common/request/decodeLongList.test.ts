import { expect, test } from 'vitest';
import { decodeLongList } from './decodeLongList.ts';

test.each([
  ['rows with lists, brackets in texts and long ids', [{ id: '1', note: '}]},{"' }, { tags: [{ a: 1 }] }]],
  ['an empty list', []],
])('%s', (_, list) => {
  const answer = { code: '0', data: { total: '2', list, pages: 1 }, message: 'a}' };
  const decoded = decodeLongList(JSON.stringify(answer)) as typeof answer;
  expect({ ...decoded, data: { ...decoded.data, list: [...decoded.data.list] } }).toEqual(answer);
});

test('an answer without a list, and ids of 19 digits', () => {
  expect(decodeLongList('{"code":"1","data":null}')).toEqual({ code: '1', data: null });
  const { data } = decodeLongList('{"data":{"list":[{"id":1234567890123456789}]}}') as {
    data: { list: unknown[] };
  };
  expect([...data.list]).toEqual([{ id: '1234567890123456789' }]);
});
