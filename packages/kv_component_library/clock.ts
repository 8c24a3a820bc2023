import { createAtom, type IAtom } from 'mobx';

/**
 * A MobX atom that notifies its observers every `ms` milliseconds. The timer runs only while it is observed.
 */
export function createClock(ms: number): IAtom {
  let timer: ReturnType<typeof setInterval>;
  const clock = createAtom(
    'clock',
    () => {
      timer = setInterval(() => clock.reportChanged(), ms);
    },
    () => clearInterval(timer),
  );
  return clock;
}
