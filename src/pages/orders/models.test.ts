import { expect, test } from 'vitest';
import { specificationText } from './models.ts';

test.each([
  ['[{"skuArgsName":"容量","skuArgsValue":"5L"},{"skuArgsValue":"0W-20"}]', '5L;0W-20'],
  ['[{"skuArgsValue":"0#"}]', '0#'],
  ['[{}]', ''],
  ['[null]', ''],
  ['{"skuArgsValue":"5L"}', ''],
  ['5L', ''],
  ['', ''],
  ['null', ''],
  [null, ''],
])('formats the specifications %s', (goodsSkuData, text) => {
  expect(specificationText({ goodsSkuData })).toBe(text);
});
