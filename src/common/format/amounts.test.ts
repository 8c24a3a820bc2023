/*
 * Checks the number formats and the decimal arithmetic with two tables. The results in the second
 * table are calculated while the table is built, before a test runs, so an exception there stops
 * the whole file instead of failing one case.
 */
import { expect, test } from 'vitest';
import {
  allDecimals,
  atLeastOneDecimal,
  productOf,
  rounded,
  sumOf,
  twoDecimals,
  upToTwoDecimals,
} from './amounts.ts';

test.each([
  [null, '0.00', '0', '0', '0.0'],
  [12, '12.00', '12', '12', '12.0'],
  [100, '100.00', '100', '100', '100.0'],
  [2.5, '2.50', '2.5', '2.5', '2.5'],
  [1.005, '1.01', '1.005', '1.01', '1.005'],
  [Number.NaN, '--', '--', '--', '--'],
  [1234567.8, '1234567.80', '1234567.8', '1234567.8', '1234567.8'],
])('formats %s', (value, ...texts) => {
  // The order of the formatters must match the columns of texts.
  expect([twoDecimals, allDecimals, upToTwoDecimals, atLeastOneDecimal].map((write) => write(value))).toEqual(
    texts,
  );
});

test.each([
  ['0.1 + 0.2', sumOf(0.1, 0.2, null), 0.3],
  ['many small amounts', sumOf(...Array<number>(1000).fill(0.01)), 10],
  ['a difference', sumOf(1.8, -0.6), 1.2],
  ['more than four decimal places', sumOf(0.00004, 0.00004), 0.00008],
  ['0.6 % of 204.16', productOf(204.16, 0.006), 1.22496],
  ['a price for litres', productOf(3, 7.35), 22.05],
  ['a sum with an unreadable amount', sumOf(1, Number.NaN), Number.NaN],
  ['a product that is too large', rounded(productOf(1e308, 1000)), Number.NaN],
  ['a product with null', productOf(null, 7.35), 0],
  ['less than half a fen', rounded(1.22496), 1.22],
  ['half a fen', rounded(1.005), 1.01],
  ['a negative half fen', rounded(-1.005), -1.01],
  ['eight decimal places', rounded(0.123456785, 8), 0.12345679],
])('calculates %s', (_, result, exact) => {
  // `toBe` allows no tolerance, so 0.30000000000000004 would fail for 0.3. It compares like
  // `Object.is`, so NaN matches NaN.
  expect(result).toBe(exact);
});
