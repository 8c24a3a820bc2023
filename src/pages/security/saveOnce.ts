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
  return () =>
    once(async () => {
      if (!isSaved) {
        isSaved = await save();
        if (isSaved) await sleep(pause);
      }
      if (isSaved) await goOn();
    });
}
