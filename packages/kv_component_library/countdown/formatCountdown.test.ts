/*
 * Covers zero, padding and the day limit: 90,061 is 86,400 + 3,600 + 60 + 1.
 */
import { expect, test } from 'vitest';
import { formatCountdown } from './formatCountdown.ts';

test.each([
  [0, '00:00:00'],
  [18_429, '05:07:09'],
  [86_399, '23:59:59'],
  [90_061, '1天01:01:01'],
])('formats %i s', (seconds, text) => expect(formatCountdown(seconds)).toBe(text));
