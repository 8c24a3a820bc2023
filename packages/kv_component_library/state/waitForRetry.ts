import { failures } from './failures.ts';

/**
 * Waits before something is tried again; not to the end when the network or the user comes back, or whatever it is
 * for is over.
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
