import { sleep } from '#common/sleep.ts';
import { explainLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';

/** Whether the service has done what it was asked to; null while that can't be known. */
export type IsDone = () => Promise<boolean | null>;

/** ms between the questions after a loss. After the first ones a request can't be on its way any more. */
const firstPauses = [3000, 7000];
const pause = 5000;

let search = 0;

/** Meanwhile no request tells of its failure: the user hears one thing, and when it is known. */
export const isFindingOut = (): boolean => search > 0;

/**
 * The answer to a change got lost: asks how things stand until that is known, however long there is no network.
 * Undefined when nobody waits for it any more.
 */
export async function findOut(isDone: IsDone, isWanted: () => boolean): Promise<boolean | undefined> {
  search++;
  try {
    for (let asked = 0; isWanted(); asked++) {
      const done = await isDone();
      if (done || (done === false && asked >= firstPauses.length)) return isWanted() ? done : undefined;
      explainLoading('网络异常，正在确认结果…');
      await sleep(firstPauses[asked] ?? pause);
    }
  } finally {
    search--;
  }
}

const lines = new Map<string, Promise<unknown>>();

/**
 * Changes to one thing reach the service in the order in which the user made them. `isNewest` tells whether
 * another one has followed meanwhile.
 */
export function inOrder<T>(
  thing: string,
  send: () => Promise<T>,
): { answer: Promise<T>; isNewest(): boolean } {
  const before = lines.get(thing)?.catch(() => {});
  const answer = before ? before.then(send) : send();
  lines.set(thing, answer);
  return { answer, isNewest: () => lines.get(thing) === answer };
}
