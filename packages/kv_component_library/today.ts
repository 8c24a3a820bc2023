import { computed } from 'mobx';
import { createClock } from './clock.ts';
import { dayText } from './dateTime.ts';

/** Tells each minute that time has passed. */
export const minutes = createClock(60_000);

const day = computed(() => {
  minutes.reportObserved();
  return dayText(new Date());
});

/** The present. Views that read it are drawn anew when another day begins. */
export function today(): Date {
  day.get();
  return new Date();
}
