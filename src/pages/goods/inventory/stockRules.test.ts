import { expect, test } from 'vitest';
import { changeReason, isDecrease } from './stockRules.ts';

test.each([
  ['SALE', '商品购买'],
  ['GIFT', 'GIFT'],
  ['', ''],
])('translates the reason "%s" to "%s"', (businessType, text) => {
  expect(changeReason({ businessType })).toBe(text);
});

test.each([
  [12, 9, true],
  [9, 12, false],
  [9, 9, false],
  [3, null, true],
  [null, null, false],
])('a change from %s to %s is a decrease: %s', (beginQuantity, endQuantity, less) => {
  expect(isDecrease({ beginQuantity, endQuantity })).toBe(less);
});
