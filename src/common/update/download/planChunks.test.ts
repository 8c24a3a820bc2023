/*
 * Checks the plan on both sides of each size limit.
 */
import { expect, test } from 'vitest';
import { planChunks } from './planChunks.ts';

// With 9 bytes, the chunk size is rounded up to 3, so three chunks hold everything and the fourth
// is empty, from 9 to 9.
test.each([
  [9, 4, 3],
  [5_242_879, 4, 3],
  [5_242_880, 6, 4],
  [20_971_519, 6, 4],
  [20_971_520, 10, 6],
  [52_428_799, 10, 6],
  [52_428_800, 20, 10],
])('splits %i bytes into %i chunks without gaps, %i at once', (length, count, parallel) => {
  const plan = planChunks(length);
  expect(plan.parallel).toBe(parallel);
  expect(plan.chunks).toHaveLength(count);
  let end = 0;
  for (const chunk of plan.chunks) {
    expect(chunk.start).toBe(end);
    end = chunk.end;
  }
  expect(end).toBe(length);
});
