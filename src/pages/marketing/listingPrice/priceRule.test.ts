import { expect, test } from 'vitest';
import { priceRule } from './priceRule.ts';

test.each([
  ['6.8', '6.86', '6.86'],
  ['6.86', '6.865', '6.86'],
  ['', '约7.2元', '7.2'],
  ['', '.', '0.'],
  ['9999', '99999', '99999'],
  ['99999.0', '99999.00', '99999.00'],
  ['10000', '100000', '10000'],
  ['99999.0', '99999.01', '99999.0'],
])('changes the price "%s" with the input "%s" to "%s"', (before, text, taken) => {
  expect(priceRule({ text, cursor: text.length }, before).text).toBe(taken);
});
