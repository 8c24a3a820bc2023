import { when } from 'mobx';
import { sleep } from '#common/sleep.ts';
import { appState } from '#kv_component_library/state/appState.ts';

/**
 * Time in ms after a return to the app in which failures are attributed to its absence. Shorter than any
 * timeout of a new request.
 */
const aftermath = 10_000;
/** Time in ms until new connections work. */
const recovery = 1000;

/**
 * Returns whether a request has just failed because the app was in the background. If so, waits until it can
 * be retried. iPhones close the connections of apps in the background. Some Android phones freeze such apps
 * until the timeouts have passed.
 */
export async function failedInBackground(): Promise<boolean> {
  if (!appState.inBackground && performance.now() - appState.returnedAt > aftermath) return false;
  await when(() => !appState.inBackground);
  await sleep(recovery);
  return true;
}
