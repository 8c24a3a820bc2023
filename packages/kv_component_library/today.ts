import { computed } from 'mobx';
import { createClock } from './clock.ts';
import { dayText } from './dateTime.ts';

const clock = createClock(60_000);

const day = computed(() => {
  clock.reportObserved();
  return dayText(new Date());
});

/** The present. Views that read it are drawn anew when another day begins. */
export function today(): Date {
  day.get();
  return new Date();
}
