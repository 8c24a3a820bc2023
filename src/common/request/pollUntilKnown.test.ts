import { beforeEach, expect, test, vi } from 'vitest';
import { pollUntilKnown } from './pollUntilKnown.ts';

const options = { isProcessed: false, shouldContinue: () => true, onUnknown: () => {} };

beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.restoreAllMocks();
});

test('detects an unapplied change although each check takes long', async () => {
  const check = () => new Promise<'notApplied'>((resolve) => setTimeout(resolve, 45_000, 'notApplied'));
  const outcome = pollUntilKnown(check, options);
  await vi.advanceTimersByTimeAsync(300_000);
  expect(await outcome).toBe('notApplied');
});

test('detects an unapplied change after the app was suspended', async () => {
  const now = performance.now.bind(performance);
  const outcome = pollUntilKnown(async () => 'notApplied', options);
  await vi.advanceTimersByTimeAsync(1000);
  // While the phone suspends the app, the clock runs on, but no timer.
  vi.spyOn(performance, 'now').mockImplementation(() => now() + 300_000);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await outcome).toBe('notApplied');
});
