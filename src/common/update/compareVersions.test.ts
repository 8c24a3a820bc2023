/*
 * Checks the order of versions in both directions, and that malformed text throws.
 */
import { expect, it } from 'vitest';
import { compareVersions } from './compareVersions.ts';

it.each([
  ['1.2.9', '1.2.10', -1],
  ['1.10', '1.9.9', 1],
  ['2', '1.99.99', 1],
  ['1.2', '1.2.0', 0],
  ['1.2.0.1', '1.2', 1],
] as const)('compares %s with %s by their numbers', (a, b, sign) => {
  expect(Math.sign(compareVersions(a, b))).toBe(sign);
  // Subtracting gives 0 for equal versions, whereas `-sign` would give -0, which `toBe` tells
  // apart from 0.
  expect(Math.sign(compareVersions(b, a))).toBe(0 - sign);
});

it('rejects a text that is no version', () => {
  expect(() => compareVersions('1.0.0', 'v1.1')).toThrow('v1.1');
});
