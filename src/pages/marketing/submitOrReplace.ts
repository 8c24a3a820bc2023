import type { ApiResponse } from '#common/request/request.ts';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';

/**
 * Creates something that can exist only once. If there already is one, the service returns the code "edit"
 * with its id. Asks the user whether to replace it then. Returns null if they refuse or if there was no
 * response.
 */
export async function submitOrReplace<T>(
  route: Route,
  submit: (replacedId?: string) => Promise<ApiResponse<T> | null>,
  confirmMessage: string,
  /** Whether the form still contains what was submitted. The user may have gone back and corrected it. */
  isUnchanged: () => boolean,
): Promise<ApiResponse<T> | null> {
  let response = await runWithLoading(() => submit());
  while (response?.code === 'edit') {
    const { message, data } = response;
    // If the user has left the page or changed the form, or if there is no id to replace, the caller shows that
    // nothing was saved.
    // Change the original object, because `userStoppedWaiting` wouldn't recognise a copy.
    const isId = typeof data === 'string' || typeof data === 'number';
    if (!route.isOnTop || !isUnchanged() || !isId) return Object.assign(response, { message: '' });
    const mayReplace = await showConfirmDialog(route, message || confirmMessage);
    if (!mayReplace) return null;
    response = await runWithLoading(() => submit(String(data)));
  }
  return response;
}
