import { reaction } from 'mobx';
import { dayText } from '#kv_component_library/dateTime.ts';
import { minutes } from '#kv_component_library/today.ts';
import { watchAppState } from '#native/appState.ts';
import { appNavigator } from './Navigator.ts';
import type { Route } from './Route.ts';

/** ms after which others may have changed much: the camera, an album or a permission take less. */
const longAbsence = 5 * 60_000;

/**
 * Phones keep apps in memory, and yesterday's answers would pass for today's. After a long absence, and when another
 * day has begun, all open pages ask again: those in sight at once, the others when the user comes back to them.
 */
export function followTime(): void {
  let old = new WeakSet<Route>();
  const askInSight = () => {
    const { stack } = appNavigator;
    for (const route of stack.slice(stack.findLastIndex(({ isPage }) => isPage))) {
      if (old.delete(route)) route.askAgain();
    }
  };
  reaction(() => appNavigator.currentPage, askInSight);

  let isAway = false;
  // By the clock on the wall: all others stand still while a phone sleeps. The user may set it back.
  let lastSeen = new Date();
  const look = (now: Date) => {
    const away = Math.abs(now.getTime() - lastSeen.getTime());
    const isOtherDay = dayText(now) !== dayText(lastSeen);
    lastSeen = now;
    if (away < longAbsence && !isOtherDay) return;
    old = new WeakSet(appNavigator.stack);
    askInSight();
  };
  reaction(
    () => {
      minutes.reportObserved();
      return new Date();
    },
    (now) => isAway || look(now),
  );
  watchAppState((inBackground) => {
    isAway = inBackground;
    // What shows the day needn't wait for the next minute.
    minutes.reportChanged();
  });
}
