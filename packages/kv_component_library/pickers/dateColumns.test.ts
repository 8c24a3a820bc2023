/*
 * Checks that numbers from the wheels become dates within the bounds, and that each wheel offers
 * only what the larger units allow. All tests but the last share one pair of bounds.
 */
import { expect, test } from 'vitest';
import { dateColumns, dateOfParts } from './dateColumns.ts';

/**
 * `Date` counts months from 0, so this is 20 March 2020, 8:30 to 10 May 2026, 15:45:30. The number
 * lists in the tables count months from 1.
 */
const bounds = { min: new Date(2020, 2, 20, 8, 30), max: new Date(2026, 4, 10, 15, 45, 30) };

test.each([
  ['29 February in a common year', [2023, 2, 29, 0, 0, 0], new Date(2023, 1, 28)],
  ['29 February in a leap year', [2024, 2, 29, 0, 0, 0], new Date(2024, 1, 29)],
  ['31 June', [2025, 6, 31, 7, 8, 9], new Date(2025, 5, 30, 7, 8, 9)],
  ['a later month in the last year', [2026, 8, 3, 0, 0, 0], bounds.max],
  ['a later minute on the last day', [2026, 5, 10, 15, 46, 0], bounds.max],
  ['an earlier month in the first year', [2020, 1, 31, 0, 0, 0], bounds.min],
])('turns %s into a date within the bounds', (_, parts, date) => {
  expect(dateOfParts(parts, bounds)).toEqual(date);
});

/** Expected first and last number of the years, months, days, hours, minutes and seconds. */
test.each([
  [new Date(2024, 1, 29, 10), [2020, 2026], [1, 12], [1, 29], [0, 23], [0, 59], [0, 59]],
  [new Date(2026, 3, 10, 15), [2020, 2026], [1, 5], [1, 30], [0, 23], [0, 59], [0, 59]],
  [new Date(2026, 4, 10, 15), [2020, 2026], [1, 5], [1, 10], [0, 15], [0, 45], [0, 59]],
  [bounds.max, [2020, 2026], [1, 5], [1, 10], [0, 15], [0, 45], [0, 30]],
  [bounds.min, [2020, 2026], [3, 12], [20, 31], [8, 23], [30, 59], [0, 59]],
])('offers only values within the bounds for %s', (date, ...ends) => {
  expect(dateColumns(date, bounds).map((column) => [column[0], column.at(-1)])).toEqual(ends);
});

// With equal bounds, each unit is both first and last, so no column may widen to its usual limits.
test('offers only one day if both bounds are the same', () => {
  const day = new Date(2024, 0, 5);
  expect(dateColumns(day, { min: day, max: day }).slice(0, 3)).toEqual([[2024], [1], [5]]);
});
