import { expect, test } from 'vitest';
import { amountUpTo } from './withdrawalInputRule.ts';

test.each([
  { before: '12.34', entered: '12.345', maxAmount: 80, expected: '12.34' },
  { before: '', entered: '12.345', maxAmount: 80, expected: '12.34' },
  { before: '', entered: '￥1,000.5', maxAmount: 2000, expected: '1000.5' },
  { before: '12', entered: '12。', maxAmount: 80, expected: '12.' },
  { before: '', entered: '100', maxAmount: 80.5, expected: '80.5' },
  { before: '1050.50', entered: '050.50', maxAmount: 2000, expected: '050.50' },
  { before: '', entered: '0.05', maxAmount: 80, expected: '0.05' },
  { before: '', entered: '.', maxAmount: 80, expected: '0.' },
  { before: '1.50', entered: '.50', maxAmount: 80, expected: '.50' },
  { before: '12', entered: 'abc', maxAmount: 80, expected: '12' },
  { before: '1', entered: '', maxAmount: 80, expected: '' },
])(
  'changes $before with the input $entered and at most $maxAmount to $expected',
  ({ before, entered, maxAmount, expected }) => {
    const { text, cursor } = amountUpTo(maxAmount)({ text: entered, cursor: entered.length }, before);
    expect(text).toBe(expected);
    expect(cursor).toBe(expected.length);
  },
);
