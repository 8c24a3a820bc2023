import { failures } from './failures.ts';

/**
 * Waits before a retry. The wait ends early if the network or the user comes back, or if the signal is
 * aborted.
 */
export function waitForRetry(ms: number, signal?: AbortSignal): Promise<void> {
  return new Promise((resolve) => {
    const end = () => {
      clearTimeout(timer);
      failures.remove(end);
      signal?.removeEventListener('abort', end);
      resolve();
    };
    const timer = setTimeout(end, ms);
    failures.add(end, false);
    signal?.addEventListener('abort', end);
    if (signal?.aborted) end();
  });
}
