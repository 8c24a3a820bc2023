/** Timeout in ms after which a running call no longer blocks the next one. */
const timeoutMs = 15_000;

/**
 * Wraps a fetcher that may be called many times at once, for example by events. All calls made while it is
 * running are combined into one call afterwards.
 */
export function coalesce(fetcher: () => Promise<unknown>): () => Promise<void> {
  let isRequested = false;
  let isRunning = false;
  return async () => {
    isRequested = true;
    if (isRunning) return;
    isRunning = true;
    try {
      while (isRequested) {
        isRequested = false;
        await Promise.race([fetcher(), new Promise((resolve) => setTimeout(resolve, timeoutMs))]);
      }
    } finally {
      isRunning = false;
    }
  };
}
