let isQuiet = false;

/**
 * The question tells the user nothing of its failure: they hear of what it is for, once. One question at a time: what
 * is asked after an `await` isn't quiet any more.
 */
export function quietly<T>(ask: () => T): T {
  isQuiet = true;
  try {
    return ask();
  } finally {
    isQuiet = false;
  }
}

/** For what is asked ahead: only who waits for it by then hears that it fails. */
export const quietUntilAwaited =
  <T>(ask: () => T) =>
  (isAwaited = false): T =>
    isAwaited ? ask() : quietly(ask);

export const isAskedQuietly = (): boolean => isQuiet;
