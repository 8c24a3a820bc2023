/*
 * Expects overlapping calls to be skipped per key, with a failed call freeing its key again.
 */
import { expect, test } from 'vitest';
import { oneAtATime } from './oneAtATime.ts';

test('an action is left out while one on the same thing runs, and only then', async () => {
  const once = oneAtATime();
  const first = once(() => Promise.reject(new Error('lost')), 'an order');
  // No `await` separates these calls, so the first still holds the key although its promise
  // rejects at once.
  const second = once(async () => 'twice', 'an order');
  const other = once(async () => 'done', 'another order');
  await expect(first).rejects.toThrow('lost');
  expect(await Promise.all([second, other])).toEqual([undefined, 'done']);
  expect(await once(async () => 'done at last', 'an order')).toBe('done at last');
});
