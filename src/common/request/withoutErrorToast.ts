let isQuiet = false;

/**
 * The question tells the user nothing of its failure: they hear of what it is for, once. One question at a time: what
 * is asked after an `await` isn't quiet any more.
 */
export function withoutErrorToast<T>(ask: () => T): T {
  isQuiet = true;
  try {
    return ask();
  } finally {
    isQuiet = false;
  }
}

/** For what is asked ahead: only who waits for it by then hears that it fails. */
export const errorToastIfAwaited =
  <T>(ask: () => T) =>
  (isAwaited = false): T =>
    isAwaited ? ask() : withoutErrorToast(ask);

export const isErrorToastOff = (): boolean => isQuiet;
