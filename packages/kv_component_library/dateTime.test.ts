/*
 * Checks formatting and parsing against fixed texts, including missing dates and malformed input.
 */
import { expect, test, vi } from 'vitest';
import { formatDateTime, parseDateTime } from './dateTime.ts';

// Both functions work in local time, so the results need a fixed zone. At UTC+8, 08:07:09 without
// a zone is 00:07:09Z.
vi.stubEnv('TZ', 'Asia/Shanghai');

test.each([
  ['yyyy-MM-dd HH:mm:ss', '2024-03-05 08:07:09'],
  ['yy/M/d', '24/3/5'],
  ['MM月dd日 HH:mm', '03月05日 08:07'],
  ['s.SSS', '9.005'],
  ['——', '——'],
])('formats a date as %s', (pattern, text) => {
  // Months count from 0, so 2 is March.
  expect(formatDateTime(new Date(2024, 2, 5, 8, 7, 9, 5), pattern)).toBe(text);
  expect(formatDateTime(null, pattern)).toBe('');
});

test.each([
  ['2024-03-05 08:07:09', '2024-03-05T00:07:09.000Z'],
  ['2024-03-05T08:07:09.5', '2024-03-05T00:07:09.500Z'],
  ['2024-03-05T08:07:09Z', '2024-03-05T08:07:09.000Z'],
  ['2024-03-05', '2024-03-04T16:00:00.000Z'],
  ['2024-13-05', undefined],
  ['5', undefined],
  ['', undefined],
  [null, undefined],
])('parses %s', (text, instant) => {
  expect(parseDateTime(text)?.toISOString()).toBe(instant);
});
