import { computed } from 'mobx';
import { createClock } from './clock.ts';
import { dayText } from './dateTime.ts';

/** Notifies its observers every minute. */
export const minutes = createClock(60_000);

const day = computed(() => {
  minutes.reportObserved();
  return dayText(new Date());
});

/**
 * Returns the current date and time. Components that call it while rendering render again when a new day
 * begins.
 */
export function today(): Date {
  day.get();
  return new Date();
}
