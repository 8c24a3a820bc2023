import { readToken } from '#common/session/loginState.ts';
import { sleep } from '#common/sleep.ts';

/** ms after which an answer is too old for who comes late. */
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
    // On a slow network the page can be there first. A second answer would wait for who asks later, and be old then.
    if (isRequested) return;
    const prefetched = { key: keyOf(args), response: fetcher(...args) };
    prefetchedCall = prefetched;
    const discard = () => {
      if (prefetchedCall === prefetched) prefetchedCall = undefined;
    };
    // What has failed before anybody wants it is asked again: nobody may have seen the notice that it raised.
    void prefetched.response.then((response) => response?.ok || discard());
    await sleep(maxAge);
    discard();
  };
  return Object.assign(fetchOrTake, { prefetch });
}
