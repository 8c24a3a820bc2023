import { when } from 'mobx';
import { withoutErrorToast } from './withoutErrorToast.ts';

export type ChangeOutcome = 'applied' | 'notApplied' | 'unknown';

/**
 * Checks whether the service has applied a change. 'notApplied' only counts at the last attempt, because the
 * request may still be in flight before.
 */
export type AppliedCheck = (attempt: 'first' | 'next' | 'last') => Promise<ChangeOutcome>;

/** Delays in ms between the first checks. */
const firstDelaysMs = [3000, 7000, 10_000];
/** Time in ms after which the request can't be in flight any more. */
const maxFlightTime = 20_000;
const delayMs = 5000;
/** Time in ms after which polling gives up. */
const maxDuration = 120_000;

interface PollOptions {
  /**
   * True if the service has finished processing the request, even with an error. The first check can then be
   * the last one.
   */
  isProcessed: boolean;
  shouldContinue: () => boolean;
  /** Called after each check without a result. */
  onUnknown: () => void;
}

/** Checks repeatedly whether the service has applied a change whose response got lost. */
export async function pollUntilKnown(
  checkApplied: AppliedCheck,
  { isProcessed, shouldContinue, onUnknown }: PollOptions,
): Promise<ChangeOutcome | 'cancelled'> {
  // Not Date.now(), because the phone's clock can be changed meanwhile.
  const startedAt = performance.now();
  for (let checks = isProcessed ? firstDelaysMs.length : 0; shouldContinue(); checks++) {
    // Measured before the check, because the phone may suspend the app at any time, and checks can take long.
    const elapsed = performance.now() - startedAt;
    const mayBeInFlight = checks < firstDelaysMs.length && elapsed < maxFlightTime;
    const attempt = !mayBeInFlight ? 'last' : checks ? 'next' : 'first';
    const outcome = await withoutErrorToast(() => checkApplied(attempt));
    if (!shouldContinue()) break;
    if (outcome === 'applied') return 'applied';
    if (outcome === 'notApplied' && attempt === 'last') return 'notApplied';
    if (elapsed > maxDuration) return 'unknown';

    onUnknown();
    const timeout = firstDelaysMs[checks] ?? delayMs;
    // Ends early if polling is cancelled; at the timeout, `when` rejects.
    await when(() => !shouldContinue(), { timeout }).catch(() => {});
  }
  return 'cancelled';
}
