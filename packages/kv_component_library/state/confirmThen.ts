import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';

/**
 * The question and the change that it belongs to, as one action of a lock: who isn't sure whether the first tap did it
 * isn't asked again while that change is on its way. Undefined when the user doesn't want it.
 */
export const confirmThen =
  <T>(opener: Opener, message: string, change: () => Promise<T>, confirmText?: string) =>
  async (): Promise<T | undefined> =>
    (await showConfirmDialog(opener, message, confirmText)) ? runWithLoading(change) : undefined;
