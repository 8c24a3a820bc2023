import { computed, observable } from 'mobx';
import { createClock } from '#kv_component_library/clock.ts';

/** The one behind all countdowns. */
const clock = createClock(100);

let lastTime = 0;
let setBack = 0;

/**
 * In ms. By the time of day, since other clocks of a browser stand still while the phone sleeps; but when the phone's
 * clock is set back, this one goes on.
 */
function passed(): number {
  const time = Date.now();
  setBack += Math.max(0, lastTime - time);
  lastTime = time;
  return time + setBack;
}

/** When they end. */
const ends = observable.map<string, number>();

/** Starts the countdown of that key, or starts it anew for all who follow it. */
export function startCountdown(key: string, seconds: number): void {
  const now = passed();
  for (const [other, end] of ends) if (end <= now) ends.delete(other);
  ends.set(key, now + seconds * 1000);
}

/** Views and reactions that read it follow it, second by second. */
export function secondsLeft(key: string): number {
  // Computed: who follows it hears of new seconds only, not of each tick.
  return computed(() => {
    const left = (ends.get(key) ?? 0) - passed();
    if (left > 0) clock.reportObserved();
    return Math.max(0, Math.ceil(left / 1000));
  }).get();
}
