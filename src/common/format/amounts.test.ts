import { expect, test } from 'vitest';
import { decimal, money, plain, sumOf, trimmed } from './amounts.ts';

test.each([
  [null, '0.00', '0', '0', '0.0'],
  [12, '12.00', '12', '12', '12.0'],
  [100, '100.00', '100', '100', '100.0'],
  [2.5, '2.50', '2.5', '2.5', '2.5'],
  [1.005, '1.01', '1.005', '1.01', '1.005'],
  [1234567.8, '1234567.80', '1234567.8', '1234567.8', '1234567.8'],
])('%s', (value, ...texts) => {
  expect([money, plain, trimmed, decimal].map((write) => write(value))).toEqual(texts);
});

test('sums are decimal', () => {
  expect(sumOf(0.1, 0.2, null)).toBe(0.3);
  expect(sumOf(1145.43, 2310.17)).toBe(3455.6);
});
