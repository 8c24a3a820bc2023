/*
 * Checks that equal parts are written once, null parts are left out and 全部 replaces the whole
 * label.
 */
import { expect, test } from 'vitest';
import { composeFilterLabel } from './composeFilterLabel.ts';

test.each([
  ['0#', '柴油', '0#柴油'],
  ['LNG', 'LNG', 'LNG'],
  [null, '柴油', '柴油'],
  ['0#', null, '0#'],
  ['全部', '柴油', '全部'],
])('combines the specification %s with the goods %s', (specification, goods, label) => {
  expect(composeFilterLabel(specification, goods)).toBe(label);
});
