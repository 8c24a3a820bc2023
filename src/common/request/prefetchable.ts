import { readToken } from '#common/session/loginState.ts';
import { sleep } from '#common/sleep.ts';

/** Time in ms after which a prefetched response is no longer used. */
const maxAge = 10_000;

/**
 * Lets the app's start send a request before the page exists that needs the response. After `prefetch`, the next call
 * with the same arguments and the same login gets that response.
 */
export function prefetchable<Args extends unknown[], T extends { ok: boolean } | null>(
  fetcher: (...args: Args) => Promise<T>,
) {
  let prefetchedCall: { key: string; response: Promise<T> } | undefined;
  let isRequested = false;
  const keyOf = (args: Args) => JSON.stringify([readToken(), ...args]);
  const fetchOrTake = (...args: Args): Promise<T> => {
    const response = prefetchedCall?.key === keyOf(args) ? prefetchedCall.response : fetcher(...args);
    prefetchedCall = undefined;
    isRequested = true;
    return response;
  };
  const prefetch = async (...args: Args): Promise<void> => {
    // If the network is slow, the page may request the data before this call. Another response would wait for
    // a later request and be outdated by then.
    if (isRequested) return;
    const prefetched = { key: keyOf(args), response: fetcher(...args) };
    prefetchedCall = prefetched;
    const discard = () => {
      if (prefetchedCall === prefetched) prefetchedCall = undefined;
    };
    // Discard a failed response, so that the page sends the request again. The user may not have seen the
    // error of the prefetch.
    void prefetched.response.then((response) => response?.ok || discard());
    await sleep(maxAge);
    discard();
  };
  return Object.assign(fetchOrTake, { prefetch });
}
