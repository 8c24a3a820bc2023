import { when } from 'mobx';
import { listOf, model, required, text } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';
import { sleep } from '#common/sleep.ts';

/**
 * Whether the service has done what it was asked to; null while that can't be known. A "no" ends the search only at
 * its last turn: until then the request may still be on its way.
 */
export type IsDone = (turn: 'first' | 'next' | 'last') => Promise<boolean | null>;

/** ms between the first questions: after them, nothing that was sent can still be on its way. */
const firstPauses = [3000, 7000, 10_000];
const pause = 5000;
/** ms after which nobody can be kept waiting any longer. */
const patience = 120_000;

interface Search {
  /** The service has answered, if only with an error: nothing is on its way any more. */
  isOver: boolean;
  /** Somebody still waits for it. */
  isWanted: () => boolean;
  /** It takes longer. */
  onUnknown: () => void;
}

/**
 * The answer to a change got lost: asks how things stand until that is known. Null when it can't be found out,
 * undefined when nobody waits for it any more.
 */
export async function findOut(isDone: IsDone, search: Search): Promise<boolean | null | undefined> {
  // Not by the phone's clock, which can be set meanwhile.
  const lostAt = performance.now();
  for (let asked = search.isOver ? firstPauses.length : 0; search.isWanted(); asked++) {
    const turn = asked >= firstPauses.length ? 'last' : asked ? 'next' : 'first';
    const done = await quietly(() => isDone(turn));
    if (!search.isWanted()) break;
    if (done || (done === false && turn === 'last')) return done;
    if (performance.now() - lostAt > patience) return null;
    search.onUnknown();
    const timeout = firstPauses[asked] ?? pause;
    // A login that ends meanwhile isn't kept waiting.
    await when(() => !search.isWanted(), { timeout }).catch(() => {});
  }
}

/** What users change, as far as other pages show it. An offer is whatever makes drivers pay less, or come. */
export type Subject = 'account' | 'address' | 'offer' | 'order' | 'site' | 'staff' | 'stock' | 'withdrawal';

const followers = new Set<(subject: Subject, thing?: string) => void>();

/**
 * For pages that show what is changed elsewhere: runs after each change to one of these, also when the user has
 * long been on this page. It learns which thing it was, if the change names one. Answers how to end that.
 */
export function followChanges(subjects: readonly Subject[], update: (thing?: string) => void): () => void {
  const follow = (subject: Subject, thing?: string) => {
    if (subjects.includes(subject)) update(thing);
  };
  followers.add(follow);
  return () => void followers.delete(follow);
}

const BegunChange = model('BegunChange', { subject: required(text), thing: text });
/** Kept over restarts, which can come before the answer. */
const begun = modelPreference(
  'begunChanges',
  'login',
  model('Begun', { list: required(listOf(BegunChange)) }),
);
const readBegun = () => begun.read()?.list ?? [];

/** A change is on its way. Answers how to tell that it is no longer. */
export function beginChange(subject: Subject, thing = ''): () => void {
  void begun.save({ list: [...readBegun(), { subject, thing }] });
  return () => {
    const list = readBegun();
    const own = list.findIndex((one) => one.subject === subject && one.thing === thing);
    // None when the login has ended meanwhile: then nothing may be kept in its name.
    if (own >= 0) void begun.save({ list: list.filter((_, index) => index !== own) });
  };
}

/** Nobody hears any more how changes end that were on their way before a restart, but pages follow them. */
export async function followInterrupted(): Promise<void> {
  const list = readBegun();
  if (!list.length) return;
  await begun.remove();
  for (const ms of firstPauses) {
    await sleep(ms);
    for (const { subject, thing } of list) tellChange(subject as Subject, thing ?? undefined);
  }
}

/** Something has been changed, or may have been. Requests tell so themselves. */
export function tellChange(subject: Subject, thing?: string): void {
  for (const follow of [...followers]) follow(subject, thing);
}

let isQuiet = false;

/** What the action asks at once tells the user nothing of its failure: they hear of the change, once. */
export function quietly<T>(action: () => T): T {
  isQuiet = true;
  try {
    return action();
  } finally {
    isQuiet = false;
  }
}

export const isAskedQuietly = (): boolean => isQuiet;

const lines = new Map<string, Promise<unknown>>();

/** A change to this thing isn't known yet. */
export const isBusy = (thing: string): boolean => lines.has(thing);

/** Changes to one thing are made in the order in which the user wanted them: each waits until the one before is known. */
export function inOrder<T>(thing: string, change: (hasWaited: boolean) => Promise<T>): Promise<T> {
  const next = () => change(true);
  const own = lines.get(thing)?.then(next, next) ?? change(false);
  lines.set(thing, own);
  const leave = () => {
    if (lines.get(thing) === own) lines.delete(thing);
  };
  own.then(leave, leave);
  return own;
}
