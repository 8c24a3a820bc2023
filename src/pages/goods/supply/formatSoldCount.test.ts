import { expect, test } from 'vitest';
import { formatSoldCount } from './formatSoldCount.ts';

test.each([
  [0, '0'],
  [99, '99'],
  [100, '100+'],
  [999, '900+'],
  [3560, '3000+'],
  [9999, '9000+'],
  [35_600, '3万+'],
  [99_999_999, '9999万+'],
  [100_000_000, '1亿+'],
  [150_000_000, '2亿+'],
])('formats %i sold items', (count, text) => expect(formatSoldCount(count)).toBe(text));
