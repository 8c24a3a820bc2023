const guardMs = 500;

/**
 * Lets a tap through only when more than 500 ms have passed since the one before; a refused tap starts the
 * pause anew, so a burst of taps acts once.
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
