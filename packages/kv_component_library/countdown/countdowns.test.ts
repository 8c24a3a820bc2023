/*
 * Runs the countdowns on fake timers, which also replace `Date.now()`, and records what an
 * `autorun` reads in place of a component. The map of countdowns and the clock live in the module
 * and outlast a test, so each test uses its own key.
 */
import { autorun } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { secondsLeft, startCountdown } from './countdowns.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Collects the values that a component would render. */
function observeCountdown(key: string) {
  const drawn: number[] = [];
  return { drawn, leave: autorun(() => drawn.push(secondsLeft(key))) };
}

test('shows each second once, and stops its timer at the end', () => {
  startCountdown('a', 3);
  const { drawn } = observeCountdown('a');
  vi.advanceTimersByTime(10_000);
  expect(drawn).toEqual([3, 2, 1, 0]);
  expect(vi.getTimerCount()).toBe(0);
});

test('counts time that passed without timer events', () => {
  startCountdown('b', 60);
  const { drawn, leave } = observeCountdown('b');
  // Moves the time of day without firing timers, as when a phone sleeps. The next tick finds 60 -
  // 50 - 0.1 = 9.9 seconds left, rounded up to 10.
  vi.setSystemTime(Date.now() + 50_000);
  vi.advanceTimersByTime(100);
  expect(drawn).toEqual([60, 10]);
  leave();
});

test("doesn't get longer when the clock is set back", () => {
  startCountdown('d', 3);
  const { drawn } = observeCountdown('d');
  vi.advanceTimersByTime(1000);
  vi.setSystemTime(Date.now() - 10_800_000);
  vi.advanceTimersByTime(10_000);
  expect(drawn).toEqual([3, 2, 1, 0]);
});

test('shares a countdown between views, and stops after the last one', () => {
  startCountdown('c', 60);
  const first = observeCountdown('c');
  const second = observeCountdown('c');
  vi.advanceTimersByTime(1000);
  first.leave();
  // The first view has left, so only the second one sees the restart.
  startCountdown('c', 30);
  vi.advanceTimersByTime(1000);
  expect([first.drawn, second.drawn]).toEqual([
    [60, 59],
    [60, 59, 30, 29],
  ]);
  second.leave();
  expect(vi.getTimerCount()).toBe(0);
});
