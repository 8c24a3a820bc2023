import { reaction } from 'mobx';
import { dayText } from '#kv_component_library/dateTime.ts';
import type { Age, Subject } from '#kv_component_library/state/Question.ts';
import { minutes } from '#kv_component_library/today.ts';
import { watchAppState } from '#native/appState.ts';
import { appNavigator } from './Navigator.ts';

/** ms after which others may have changed much: the camera, an album or a permission take less. */
const longAbsence = 5 * 60_000;

type Follow = (changed: readonly Subject[], thing?: string) => void;
const followers = new Set<Follow>();

/** Something has been changed, or may have been: the `thing`, if that is known. Requests tell so themselves. */
export function tellChange(subjects: Subject | readonly Subject[], thing?: string): void {
  const changed = [subjects].flat();
  growOld('surely', changed);
  for (const follow of followers) follow(changed, thing);
}

/** For who has something else to do then than to ask anew. Answers how to end that. */
export function followChanges(subject: Subject, act: (thing?: string) => unknown): () => void {
  const follow: Follow = (changed, thing) => changed.includes(subject) && act(thing);
  followers.add(follow);
  return () => void followers.delete(follow);
}

function growOld(age: Age, subjects?: readonly Subject[]): void {
  for (const question of appNavigator.stack.flatMap((route) => route.shown())) {
    if (!subjects || question.about.some((subject) => subjects.includes(subject))) question.growOld(age);
  }
  // Who has told it may close or ask by themselves in the same breath.
  setTimeout(keepCurrent);
}

/** Asks anew for what has grown old of all that is in sight. */
export function keepCurrent(): void {
  const { stack } = appNavigator;
  for (const route of stack.slice(stack.findLastIndex(({ isPage }) => isPage))) {
    for (const question of route.shown(true)) question.keepCurrent();
  }
}

/**
 * Nobody reads older answers than the app could know. They grow old when the user changes something, when a page
 * closes that has asked about the same, and, since phones keep apps in memory, after a long absence and when another
 * day has begun. What is in sight is asked anew at once, all else when the user comes back to it.
 */
export function stayCurrent(): void {
  reaction(
    () => [...appNavigator.stack],
    (open, before) => {
      const closed = before.filter((route) => !open.includes(route));
      const known = closed.flatMap((route) => [route.options, ...route.shown()]);
      const subjects = known.flatMap(({ about = [] }) => about).filter((subject) => subject !== 'others');
      growOld('perhaps', subjects);
    },
  );

  let isAway = false;
  // By the clock on the wall: all others stand still while a phone sleeps. The user may set it back.
  let lastSeen = new Date();
  const look = (now: Date) => {
    const away = Math.abs(now.getTime() - lastSeen.getTime());
    const isOtherDay = dayText(now) !== dayText(lastSeen);
    lastSeen = now;
    if (away >= longAbsence || isOtherDay) growOld('late');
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
