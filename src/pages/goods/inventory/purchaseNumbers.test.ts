import { expect, test } from 'vitest';
import { isInPurchaseRange, purchaseMaximumRule } from './purchaseNumbers.ts';

test.each([
  ['12.345', '12.34'],
  ['1.2.3', '1.23'],
  ['1200升', '1200'],
  ['9999999999', '9999999999'],
  ['10000000000', '1000000000'],
  ['123456789.123', '123456789.12'],
])('shortens the input %s to %s', (typed, taken) => {
  const rule = purchaseMaximumRule('入库量');
  const text = [...typed].reduce((before, character) => {
    const edited = before + character;
    return rule({ text: edited, cursor: edited.length }, before).text;
  }, '');
  expect(text).toBe(taken);
});

test.each([
  ['', false],
  ['0.00', false],
  ['0.01', true],
  ['9999999999', true],
])('accepts the amount "%s": %s', (text, isPossible) => {
  expect(isInPurchaseRange(text)).toBe(isPossible);
});
