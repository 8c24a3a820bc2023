import { computed, createAtom } from 'mobx';
import { dayText } from './dateTime.ts';

let timer: ReturnType<typeof setInterval>;

const clock = createAtom(
  'day',
  () => {
    timer = setInterval(() => clock.reportChanged(), 60_000);
  },
  () => clearInterval(timer),
);

const day = computed(() => {
  clock.reportObserved();
  return dayText(new Date());
});

/** The present. Views that read it are drawn anew when another day begins. */
export function today(): Date {
  day.get();
  return new Date();
}
