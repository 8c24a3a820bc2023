/*
 * Checks that numbers except 0 and -0 count as true, and that texts aren't trimmed.
 */
import { expect, test } from 'vitest';
import { parseBool } from './parseBool.ts';

test.each([
  [true, true],
  [2, true],
  [-0, false],
  ['TRUE', true],
  ['0', false],
  [' true', null],
  ['Yes', null],
  [['1'], null],
  [null, null],
])('parses %j', (value, expected) => {
  expect(parseBool(value)).toBe(expected);
});
