import { expect, test } from 'vitest';
import { breakLines } from './breakLines.ts';

test.each([
  ['', []],
  ['高新路站', ['高新路站']],
  ['高新路综合能源站', ['高新路综合', '能源站']],
  ['高新路综合能源站东区', ['高新路综合', '能源站东区']],
  ['高新路综合能源站东区二号', ['高新路综合', '能源站东…']],
])('%s', (text, lines) => {
  expect(breakLines(text, 2, ({ length }) => length <= 5)).toEqual(lines);
});

test('a text of any length is broken at once', () => {
  const isRoomFor = ({ length }: string) => length <= 5;
  expect(breakLines('站'.repeat(100_000), 2, isRoomFor)).toEqual(['站站站站站', '站站站站…']);
});
