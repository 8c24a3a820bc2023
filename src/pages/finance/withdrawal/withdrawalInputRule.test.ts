import { expect, test } from 'vitest';
import { amountUpTo } from './withdrawalInputRule.ts';

test.each([
  { before: '12.34', entered: '12.345', most: 80, expected: '12.34' },
  { before: '', entered: '12.345', most: 80, expected: '12.34' },
  { before: '', entered: '￥1,000.5', most: 2000, expected: '1000.5' },
  { before: '12', entered: '12。', most: 80, expected: '12.' },
  { before: '', entered: '100', most: 80.5, expected: '80.5' },
  { before: '1050.50', entered: '050.50', most: 2000, expected: '050.50' },
  { before: '', entered: '0.05', most: 80, expected: '0.05' },
  { before: '', entered: '.', most: 80, expected: '0.' },
  { before: '1.50', entered: '.50', most: 80, expected: '.50' },
  { before: '12', entered: 'abc', most: 80, expected: '12' },
  { before: '1', entered: '', most: 80, expected: '' },
])(
  'of $entered after "$before" with $most to withdraw stays "$expected"',
  ({ before, entered, most, expected }) => {
    const { text, cursor } = amountUpTo(most)({ text: entered, cursor: entered.length }, before);
    expect(text).toBe(expected);
    expect(cursor).toBe(expected.length);
  },
);
