import { expect, test } from 'vitest';
import { createBusyGuard } from './createBusyGuard.ts';

test('an action is left out while one on the same thing runs, and only then', async () => {
  const unlessBusy = createBusyGuard();
  const first = unlessBusy(() => Promise.reject(new Error('lost')), 'an order');
  const second = unlessBusy(async () => 'twice', 'an order');
  const other = unlessBusy(async () => 'done', 'another order');
  await expect(first).rejects.toThrow('lost');
  expect(await Promise.all([second, other])).toEqual([undefined, 'done']);
  expect(await unlessBusy(async () => 'done at last', 'an order')).toBe('done at last');
});
