let isToastOff = false;

/**
 * The question tells the user nothing of its failure: they hear of what it is for, once. One question at a time: what
 * is asked after an `await` isn't quiet any more.
 */
export function withoutErrorToast<T>(fetcher: () => T): T {
  isToastOff = true;
  try {
    return fetcher();
  } finally {
    isToastOff = false;
  }
}

/** For what is asked ahead: only who waits for it by then hears that it fails. */
export const errorToastIfAwaited =
  <T>(fetcher: () => T) =>
  (isAwaited = false): T =>
    isAwaited ? fetcher() : withoutErrorToast(fetcher);

export const isErrorToastOff = (): boolean => isToastOff;
