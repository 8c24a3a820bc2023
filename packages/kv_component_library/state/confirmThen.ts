import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';

/**
 * Asks for confirmation, then makes the change. Use it as one action of a busy guard: if the user isn't sure
 * whether the first tap worked and taps again, they aren't asked again while the change is in flight. Returns
 * undefined if the user cancels.
 */
export const confirmThen =
  <T>(opener: Opener, message: string, change: () => Promise<T>, confirmText?: string) =>
  async (): Promise<T | undefined> =>
    (await showConfirmDialog(opener, message, confirmText)) ? runWithLoading(change) : undefined;
