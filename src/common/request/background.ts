import { when } from 'mobx';
import { sleep } from '#common/sleep.ts';
import { appState } from '#kv_component_library/state/appState.ts';

/** ms after the return; sooner than any time limit can end a new request. */
const aftermath = 10_000;
/** ms until new connections carry. */
const recovery = 1000;

/**
 * Whether a request that has just failed did so because the user was away; answers when it can be sent again. iPhones
 * cut the connections of an app that is out of sight. Android's makers freeze it until its time limits are over.
 */
export async function failedInBackground(): Promise<boolean> {
  if (!appState.inBackground && performance.now() - appState.returnedAt > aftermath) return false;
  await when(() => !appState.inBackground);
  await sleep(recovery);
  return true;
}
