import { when } from 'mobx';
import { withoutErrorToast } from './withoutErrorToast.ts';

/**
 * Whether the service has done what it was asked to; null while that can't be known. A "no" ends the search only at
 * its last turn: until then the request may still be on its way.
 */
export type AppliedCheck = (turn: 'first' | 'next' | 'last') => Promise<boolean | null>;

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
export async function pollUntilKnown(
  isDone: AppliedCheck,
  search: Search,
): Promise<boolean | null | undefined> {
  // Not by the phone's clock, which can be set meanwhile.
  const lostAt = performance.now();
  for (let asked = search.isOver ? firstPauses.length : 0; search.isWanted(); asked++) {
    const turn = asked >= firstPauses.length ? 'last' : asked ? 'next' : 'first';
    const done = await withoutErrorToast(() => isDone(turn));
    if (!search.isWanted()) break;
    if (done || (done === false && turn === 'last')) return done;
    if (performance.now() - lostAt > patience) return null;
    search.onUnknown();
    const timeout = firstPauses[asked] ?? pause;
    // A login that ends meanwhile isn't kept waiting.
    await when(() => !search.isWanted(), { timeout }).catch(() => {});
  }
}
