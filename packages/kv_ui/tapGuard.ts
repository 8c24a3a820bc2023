const guardMs = 500;

/**
 * Returns a function that accepts a tap only if the previous one was more than 500 ms ago. A rejected tap
 * restarts this time, so quick repeated taps count once.
 */
export function createTapGuard(): () => boolean {
  let last = Number.NEGATIVE_INFINITY;
  return () => {
    const now = performance.now();
    const isAccepted = now - last > guardMs;
    last = now;
    return isAccepted;
  };
}
