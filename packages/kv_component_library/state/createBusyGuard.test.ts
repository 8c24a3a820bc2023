/*
 * Checks that the guard drops overlapping actions per key and frees a key even after a rejection.
 */
import { expect, test } from 'vitest';
import { createBusyGuard } from './createBusyGuard.ts';

test('skips an action while another one with the same key is running', async () => {
  const unlessBusy = createBusyGuard();
  const first = unlessBusy(() => Promise.reject(new Error('lost')), 'an order');
  const second = unlessBusy(async () => 'twice', 'an order');
  const other = unlessBusy(async () => 'done', 'another order');
  await expect(first).rejects.toThrow('lost');
  expect(await Promise.all([second, other])).toEqual([undefined, 'done']);
  // The first action's rejection released the key in `finally`, so this call runs instead of
  // returning undefined.
  expect(await unlessBusy(async () => 'done at last', 'an order')).toBe('done at last');
});
