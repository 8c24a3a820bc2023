/** ms after which an answer is as good as lost: nothing waits for it any longer. */
const patience = 15_000;

/**
 * Wraps a question that events raise, perhaps many at once: while one is on its way, all further calls together
 * make one more after it.
 */
export function coalesce(ask: () => Promise<unknown>): () => Promise<void> {
  let isWanted = false;
  let isUnderWay = false;
  return async () => {
    isWanted = true;
    if (isUnderWay) return;
    isUnderWay = true;
    try {
      while (isWanted) {
        isWanted = false;
        await Promise.race([ask(), new Promise((resolve) => setTimeout(resolve, patience))]);
      }
    } finally {
      isUnderWay = false;
    }
  };
}
