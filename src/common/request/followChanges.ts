import { listOf, model, required, text } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';
import { sleep } from '#common/sleep.ts';
import { firstPauses } from './findOut.ts';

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

/** Something has been changed, or may have been. Requests tell so themselves. */
export function tellChange(subject: Subject, thing?: string): void {
  for (const follow of [...followers]) follow(subject, thing);
}

const BegunChange = model('BegunChange', { subject: required(text), thing: text });
/** Kept over restarts, which can come before the answer. */
const begun = modelPreference('begunChanges', 'login', model('Begun', { list: listOf(BegunChange) }));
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
