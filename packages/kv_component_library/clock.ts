import { createAtom, type IAtom } from 'mobx';

/** Tells who observes it, every so many ms, that time has passed; it runs only while a view or a reaction does. */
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
