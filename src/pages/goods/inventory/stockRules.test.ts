import { expect, test } from 'vitest';
import { changeReason, isDecrease } from './stockRules.ts';

test.each([
  ['SALE', '商品购买'],
  ['GIFT', 'GIFT'],
  ['', ''],
])('the reason "%s" reads "%s"', (businessType, text) => {
  expect(changeReason({ businessType })).toBe(text);
});

test.each([
  [12, 9, true],
  [9, 12, false],
  [9, 9, false],
  [3, null, true],
  [null, null, false],
])('from %s to %s is less: %s', (beginQuantity, endQuantity, less) => {
  expect(isDecrease({ beginQuantity, endQuantity })).toBe(less);
});
