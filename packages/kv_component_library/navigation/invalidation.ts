import { reaction } from 'mobx';
import { dayText } from '#kv_component_library/dateTime.ts';
import type { QueryTag, StaleReason } from '#kv_component_library/state/BaseQuery.ts';
import { minutes } from '#kv_component_library/today.ts';
import { watchAppState } from '#native/appState.ts';
import { appNavigator } from './Navigator.ts';

/** ms after which others may have changed much: the camera, an album or a permission take less. */
const longAbsence = 5 * 60_000;

type Follow = (changed: readonly QueryTag[], thing?: string) => void;
const followers = new Set<Follow>();

/** Something has been changed, or may have been: the `thing`, if that is known. Requests tell so themselves. */
export function invalidateQueries(subjects: QueryTag | readonly QueryTag[], thing?: string): void {
  const changed = [subjects].flat();
  growOld('changed', changed);
  for (const follow of followers) follow(changed, thing);
}

/** For who has something else to do then than to ask anew. Answers how to end that. */
export function watchInvalidation(subject: QueryTag, act: (thing?: string) => unknown): () => void {
  const follow: Follow = (changed, thing) => changed.includes(subject) && act(thing);
  followers.add(follow);
  return () => void followers.delete(follow);
}

function growOld(age: StaleReason, subjects?: readonly QueryTag[]): void {
  for (const question of appNavigator.stack.flatMap((route) => route.activeQueries())) {
    if (!subjects || question.tags.some((subject) => subjects.includes(subject))) question.markStale(age);
  }
  // Who has told it may close or ask by themselves in the same breath.
  setTimeout(refetchStaleQueries);
}

/** Asks anew for what has grown old of all that is in sight. */
export function refetchStaleQueries(): void {
  const { stack } = appNavigator;
  for (const route of stack.slice(stack.findLastIndex(({ isPage }) => isPage))) {
    for (const question of route.activeQueries(true)) question.refetchIfStale();
  }
}

/**
 * Nobody reads older answers than the app could know. They grow old when the user changes something, when a page
 * closes that has asked about the same, and, since phones keep apps in memory, after a long absence and when another
 * day has begun. What is in sight is asked anew at once, all else when the user comes back to it.
 */
export function startAutoRefetch(): void {
  reaction(
    () => [...appNavigator.stack],
    (open, before) => {
      const closed = before.filter((route) => !open.includes(route));
      const known = closed.flatMap((route) => [route.options, ...route.activeQueries()]);
      const subjects = known
        .flatMap(({ tags: about = [] }) => about)
        .filter((subject) => subject !== 'untagged');
      growOld('maybeChanged', subjects);
    },
  );

  let isAway = false;
  // By the clock on the wall: all others stand still while a phone sleeps. The user may set it back.
  let lastSeen = new Date();
  const look = (now: Date) => {
    const away = Math.abs(now.getTime() - lastSeen.getTime());
    const isOtherDay = dayText(now) !== dayText(lastSeen);
    lastSeen = now;
    if (away >= longAbsence || isOtherDay) growOld('tooOld');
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
