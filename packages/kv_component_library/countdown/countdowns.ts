import { computed, observable } from 'mobx';
import { createClock } from '#kv_component_library/clock.ts';

/** The one behind all countdowns. */
const clock = createClock(100);

/** When they end. By the time of day: other clocks of a browser stand still while the phone sleeps. */
const ends = observable.map<string, number>();

/** Starts the countdown of that key, or starts it anew for all who follow it. */
export function startCountdown(key: string, seconds: number): void {
  const now = Date.now();
  for (const [other, end] of ends) if (end <= now) ends.delete(other);
  ends.set(key, now + seconds * 1000);
}

/** Views and reactions that read it follow it, second by second. */
export function secondsLeft(key: string): number {
  // Computed: who follows it hears of new seconds only, not of each tick.
  return computed(() => {
    const end = ends.get(key) ?? 0;
    if (end > Date.now()) clock.reportObserved();
    return Math.max(0, Math.ceil((end - Date.now()) / 1000));
  }).get();
}
