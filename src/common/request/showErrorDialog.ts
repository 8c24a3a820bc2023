import { showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { userStoppedWaiting } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { type ApiResponse, sessionExpiredCode } from './request.ts';

/**
 * Says why a service refuses, or else the fallback, until the user has read it; wherever they are. `itemName` names what
 * was to be changed, for users who haven't waited. That a login has expired is known already.
 */
export async function showErrorDialog(
  response: ApiResponse<unknown>,
  fallback: string,
  itemName = '',
): Promise<void> {
  if (response.code === sessionExpiredCode) return;
  const reason = response.message || fallback;
  await showTipDialog(
    appNavigator,
    itemName && userStoppedWaiting(response) ? `${itemName}：${reason}` : reason,
  );
}
