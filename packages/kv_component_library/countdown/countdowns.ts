import { computed, observable } from 'mobx';
import { createClock } from '#kv_component_library/clock.ts';

/** Shared by all countdowns. */
const clock = createClock(100);

let lastTime = 0;
let setBack = 0;

/**
 * A time in ms that never goes back. It follows the time of day, because a browser's other clocks stop while
 * the phone sleeps, but ignores when the phone's clock is set back.
 */
function passed(): number {
  const time = Date.now();
  setBack += Math.max(0, lastTime - time);
  lastTime = time;
  return time + setBack;
}

/** When each countdown ends, on the clock of `passed()`. */
const ends = observable.map<string, number>();

/** Starts the countdown with this key, or restarts it for everything that observes it. */
export function startCountdown(key: string, seconds: number): void {
  const now = passed();
  for (const [other, end] of ends) if (end <= now) ends.delete(other);
  ends.set(key, now + seconds * 1000);
}

/** Seconds left of this countdown. Observers are notified once per second. */
export function secondsLeft(key: string): number {
  // `computed` notifies observers only when the number of seconds changes, not on each tick of the clock.
  return computed(() => {
    const left = (ends.get(key) ?? 0) - passed();
    if (left > 0) clock.reportObserved();
    return Math.max(0, Math.ceil(left / 1000));
  }).get();
}
