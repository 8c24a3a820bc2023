import type { ApiResponse } from '#common/request/request.ts';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';

/**
 * Creates something of which there is one at a time: the code "edit" comes with the id of the one that is to be
 * replaced, if the user wants that. Null when they don't, or when no response came.
 */
export async function submitOrReplace<T>(
  route: Route,
  submit: (replacedId?: string) => Promise<ApiResponse<T> | null>,
  confirmMessage: string,
): Promise<ApiResponse<T> | null> {
  let response = await runWithLoading(() => submit());
  while (response?.code === 'edit') {
    const { message, data } = response;
    // Who doesn't wait for it, or has nothing to replace, reads that nothing has been saved. A copy would seem awaited.
    const isId = typeof data === 'string' || typeof data === 'number';
    if (!route.isOnTop || !isId) return Object.assign(response, { message: '' });
    const mayReplace = await showConfirmDialog(route, message || confirmMessage);
    if (!mayReplace) return null;
    response = await runWithLoading(() => submit(String(data)));
  }
  return response;
}
