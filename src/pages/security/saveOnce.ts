import { sleep } from '#common/sleep.ts';
import { oneAtATime } from '#kv_component_library/state/oneAtATime.ts';

/** So long the page stands under its message of success, in ms. */
const pause = 2600;

/**
 * The action of a form's button. While the form is being saved and once it has been, no tap sends it again;
 * should the way on fail (no network), a further tap tries just that again.
 */
export function saveOnce(save: () => Promise<boolean>, goOn: () => unknown): () => Promise<void> {
  const once = oneAtATime();
  let isSaved = false;
  /** While it says so, nothing wipes that away. */
  let isTold = false;
  return async () => {
    if (isTold) return;
    await once(async () => {
      if (!isSaved) {
        isSaved = await save();
        isTold = isSaved;
        if (isSaved) await sleep(pause);
        isTold = false;
      }
      if (isSaved) await goOn();
    });
  };
}
