import { expect, test } from 'vitest';
import { searchCondition } from './api.ts';

test.each([
  ['陕A8K326', { truckNumber: '陕A8K326' }],
  ['陕ad07715', { truckNumber: '陕AD07715' }],
  ['陕A8K32', { userName: '陕A8K32' }],
  ['赵师傅', { userName: '赵师傅' }],
  ['', {}],
])('searches for "%s" as a plate or a name, never both', (keyword, condition) => {
  expect(searchCondition(keyword)).toEqual(condition);
});
