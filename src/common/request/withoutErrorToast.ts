let isToastOff = false;

/**
 * Runs the fetcher without showing errors of its request, usually because the caller shows one. Only requests
 * that start before the first `await` are affected, so wrap each request separately.
 */
export function withoutErrorToast<T>(fetcher: () => T): T {
  isToastOff = true;
  try {
    return fetcher();
  } finally {
    isToastOff = false;
  }
}

/**
 * Wraps a fetcher whose data may be prefetched. Errors are shown only if it is called with `true`, because
 * the user is waiting.
 */
export const errorToastIfAwaited =
  <T>(fetcher: () => T) =>
  (isAwaited = false): T =>
    isAwaited ? fetcher() : withoutErrorToast(fetcher);

export const isErrorToastOff = (): boolean => isToastOff;
