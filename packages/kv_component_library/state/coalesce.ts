/** ms after which an answer is as good as lost: nothing waits for it any longer. */
const timeoutMs = 15_000;

/**
 * Wraps a question that events raise, perhaps many at once: while one is on its way, all further calls together
 * make one more after it.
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
