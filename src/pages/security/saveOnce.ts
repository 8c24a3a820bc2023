import { sleep } from '#common/sleep.ts';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';

/**
 * The action of a form's button. While the form is being saved and once it has been, no tap sends it again;
 * should the way on fail (no network), a further tap tries just that again. `pause` says how many ms the form stands
 * under its message of success.
 */
export function saveOnce(
  save: () => Promise<boolean>,
  goOn: () => unknown,
  pause = 2600,
): () => Promise<void> {
  const unlessBusy = createBusyGuard();
  let isSaved = false;
  /** While it says so, nothing wipes that away. */
  let isTold = false;
  return async () => {
    if (isTold) return;
    await unlessBusy(async () => {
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
