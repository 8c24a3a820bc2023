import { expect, test } from 'vitest';
import { conversationTimeLabel } from './conversationTimeLabel.ts';

test.each([
  // Seen on a Wednesday.
  ['2026-06-17 09:05', '2026-06-17 20:00', '09:05'],
  ['2026-06-16 23:59', '2026-06-17 00:01', '昨天'],
  ['2026-06-15 08:00', '2026-06-17 20:00', '周一'],
  ['2026-06-10 21:00', '2026-06-17 20:00', '周三'],
  ['2026-06-10 19:00', '2026-06-17 20:00', '06月10日'],
  ['2026-06-11 08:00', '2026-06-17 20:00', '06月11日'],
  ['2026-06-18 08:00', '2026-06-17 20:00', '周四'],
  // Over the New Year of 2026, a Thursday, and the end of a leap year's February.
  ['2025-12-31 10:00', '2026-01-01 09:00', '昨天'],
  ['2025-12-29 10:00', '2026-01-01 09:00', '周一'],
  ['2025-12-25 08:00', '2026-01-01 09:00', '2025年12月25日'],
  ['2024-02-29 10:00', '2024-03-01 09:00', '昨天'],
])('a message of %s, seen at %s: %s', (time, now, label) => {
  expect(conversationTimeLabel(new Date(time).getTime(), new Date(now))).toBe(label);
});
