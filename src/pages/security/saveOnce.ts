import { sleep } from '#common/sleep.ts';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';

/**
 * Creates the submit action of a form that must not be saved twice. After a success it shows the message for
 * `messageDuration` ms, then calls `onSaved`. If that fails (no network), the next tap calls only `onSaved` again.
 */
export function saveOnce(
  save: () => Promise<boolean>,
  onSaved: () => unknown,
  messageDuration = 2600,
): () => Promise<void> {
  const unlessBusy = createBusyGuard();
  let state: 'unsaved' | 'showingSuccess' | 'saved' = 'unsaved';

  const saveForm = async () => {
    const isSaved = await save();
    if (!isSaved) return;
    state = 'showingSuccess';
    await sleep(messageDuration);
    state = 'saved';
  };

  return async () => {
    // The busy guard would replace the success message with its own.
    if (state === 'showingSuccess') return;
    await unlessBusy(async () => {
      if (state === 'unsaved') await saveForm();
      if (state === 'saved') await onSaved();
    });
  };
}
