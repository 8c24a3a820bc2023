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
])('%s', (value, ...texts) => {
  expect([twoDecimals, allDecimals, upToTwoDecimals, atLeastOneDecimal].map((write) => write(value))).toEqual(
    texts,
  );
});

test.each([
  ['0.1 + 0.2', sumOf(0.1, 0.2, null), 0.3],
  ['many small ones', sumOf(...Array<number>(1000).fill(0.01)), 10],
  ['a difference', sumOf(1.8, -0.6), 1.2],
  ['more than four places', sumOf(0.00004, 0.00004), 0.00008],
  ['0.6 % of 204.16', productOf(204.16, 0.006), 1.22496],
  ['litres at a price', productOf(3, 7.35), 22.05],
  ['an unknown one', sumOf(1, Number.NaN), Number.NaN],
  ['more than all numbers', rounded(productOf(1e308, 1000)), Number.NaN],
  ['nothing', productOf(null, 7.35), 0],
  ['below the half', rounded(1.22496), 1.22],
  ['a half', rounded(1.005), 1.01],
  ['a half below zero', rounded(-1.005), -1.01],
  ['eight places', rounded(0.123456785, 8), 0.12345679],
])('%s', (_, result, exact) => {
  expect(result).toBe(exact);
});
