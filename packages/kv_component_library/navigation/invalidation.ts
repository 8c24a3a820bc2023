import { reaction } from 'mobx';
import { dayText } from '#kv_component_library/dateTime.ts';
import type { QueryTag, StaleReason } from '#kv_component_library/state/BaseQuery.ts';
import { minutes } from '#kv_component_library/today.ts';
import { watchAppState } from '#native/appState.ts';
import { appNavigator } from './Navigator.ts';

/** In ms. Choosing a photo or granting a permission also sends the app to the background, but takes less time. */
const longAbsence = 5 * 60_000;

type Listener = (changed: readonly QueryTag[], entityKey?: string) => void;
const listeners = new Set<Listener>();

/** Refetches the queries with these tags. Called after each request that may have changed data. */
export function invalidateQueries(tags: QueryTag | readonly QueryTag[], entityKey?: string): void {
  const changed = [tags].flat();
  markQueriesStale('changed', changed);
  for (const listener of listeners) listener(changed, entityKey);
}

/** Calls back when data with this tag may have changed. Returns a function that removes the callback. */
export function watchInvalidation(tag: QueryTag, callback: (entityKey?: string) => unknown): () => void {
  const listener: Listener = (changed, entityKey) => {
    if (changed.includes(tag)) callback(entityKey);
  };
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Without `tags`, marks all queries. */
function markQueriesStale(reason: StaleReason, tags?: readonly QueryTag[]): void {
  const queries = appNavigator.stack.flatMap((route) => route.activeQueries());
  for (const query of queries) {
    const isAffected = !tags || query.tags.some((tag) => tags.includes(tag));
    if (isAffected) query.markStale(reason);
  }
  // Deferred, because the caller may close its page or refetch by itself right after this call.
  setTimeout(refetchStaleQueries);
}

/** Refetches the stale queries of the current page and of the dialogs above it. */
export function refetchStaleQueries(): void {
  const { stack } = appNavigator;
  const currentPage = stack.findLastIndex(({ isPage }) => isPage);
  for (const route of stack.slice(currentPage)) {
    for (const query of route.activeQueries(true)) query.refetchIfStale();
  }
}

/** Keeps data fresh: visible queries are refetched at once, all others when the user returns to their page. */
export function startAutoRefetch(): void {
  invalidateAfterClose();
  invalidateAfterAbsence();
}

/** The user may have changed data on a page that closes. */
function invalidateAfterClose(): void {
  reaction(
    () => [...appNavigator.stack],
    (stack, previousStack) => {
      const closed = previousStack.filter((route) => !stack.includes(route));
      const tags = closed
        .flatMap((route) => [route.options, ...route.activeQueries()])
        .flatMap((tagged) => tagged.tags ?? [])
        .filter((tag) => tag !== 'untagged');
      markQueriesStale('maybeChanged', tags);
    },
  );
}

/** Phones keep apps in memory for days. */
function invalidateAfterAbsence(): void {
  let isInBackground = false;
  // Not performance.now(), which can stop while the phone sleeps.
  let lastCheck = new Date();
  const checkAbsence = (now: Date) => {
    // Negative if the user has set the clock back.
    const elapsed = now.getTime() - lastCheck.getTime();
    const isLongAbsence = Math.abs(elapsed) >= longAbsence;
    const isOtherDay = dayText(now) !== dayText(lastCheck);
    lastCheck = now;
    if (isLongAbsence || isOtherDay) markQueriesStale('tooOld');
  };

  reaction(
    () => {
      minutes.reportObserved();
      return new Date();
    },
    (now) => {
      if (!isInBackground) checkAbsence(now);
    },
  );
  watchAppState((inBackground) => {
    isInBackground = inBackground;
    // Triggers the check above and updates displayed dates without waiting for the next minute.
    minutes.reportChanged();
  });
}
