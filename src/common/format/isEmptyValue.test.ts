/*
 * Checks both answers.
 */
import { expect, test } from 'vitest';
import { isEmptyValue } from './isEmptyValue.ts';

test.each([undefined, null, '', [], {}, new Map(), new Set()])('%o is empty', (value) => {
  expect(isEmptyValue(value)).toBe(true);
});

// A Date has no own keys but counts as filled, because its prototype isn't `Object.prototype`.
test.each([' ', 0, false, [null], { a: undefined }, new Set([0]), new Date()])('%o is not empty', (value) => {
  expect(isEmptyValue(value)).toBe(false);
});
