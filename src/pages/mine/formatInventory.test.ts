import { expect, test } from 'vitest';
import { formatInventoryAmount, formatInventoryVolume } from './formatInventory.ts';

test.each([
  [123456789, '1.23亿元'],
  [100000000, '10000.00万元'],
  [12345.6, '1.23万元'],
  [10000, '10000元'],
  [9999.5, '9999.5元'],
  [null, '0元'],
])('formats %s yuan as %s', (amount, text) => {
  expect(formatInventoryAmount(amount)).toBe(text);
});

test.each([
  [2500000, 'CY', '2.50兆L'],
  [1500, 'CY', '1.50千L'],
  [1000, 'CY', '1000L'],
  [null, 'CY', '0L'],
  [Number.NaN, 'CY', '--L'],
  [2500000, 'LNG', '2.50千吨'],
  [1500, 'LNG', '1.50吨'],
  [800, 'LNG', '800kg'],
])('formats %s of %s as %s', (volume, category, text) => {
  expect(formatInventoryVolume(volume, category)).toBe(text);
});
