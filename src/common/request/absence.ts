import { observable, when } from 'mobx';
import { sleep } from '#common/sleep.ts';

/** ms after the return; sooner than any time limit can end a new request. */
const aftermath = 10_000;
/** ms until new connections carry. */
const recovery = 1000;

const app = observable({ isAway: false });
let returnedAt = Number.NEGATIVE_INFINITY;

export function followAbsence(inBackground: boolean): void {
  app.isAway = inBackground;
  if (!inBackground) returnedAt = performance.now();
}

/**
 * Whether a request that has just failed did so because the user was away; answers when it can be sent again. iPhones
 * cut the connections of an app that is out of sight. Android's makers freeze it until its time limits are over.
 */
export async function isLostByAbsence(): Promise<boolean> {
  if (!app.isAway && performance.now() - returnedAt > aftermath) return false;
  await when(() => !app.isAway);
  await sleep(recovery);
  return true;
}
