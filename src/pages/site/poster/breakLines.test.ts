import { expect, test } from 'vitest';
import { breakLines } from './breakLines.ts';

test.each([
  ['', []],
  ['高新路站', ['高新路站']],
  ['高新路综合能源站', ['高新路综合', '能源站']],
  ['高新路综合能源站东区', ['高新路综合', '能源站东区']],
  ['高新路综合能源站东区二号', ['高新路综合', '能源站东…']],
])('breaks "%s" into lines', (text, lines) => {
  expect(breakLines(text, 2, ({ length }) => length <= 5)).toEqual(lines);
});

test.each(['站', '\u200b'])('breaks a very long text quickly: %j', (character) => {
  let measured = 0;
  breakLines(`${character.repeat(20_000)}高新路综合能源站`, 2, (line) => {
    measured += line.length;
    return line.replaceAll('\u200b', '').length <= 5;
  });
  expect(measured).toBeLessThan(200_000);
});
