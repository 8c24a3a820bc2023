import { showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { userStoppedWaiting } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { type ApiResponse, sessionExpiredCode } from './request.ts';

/**
 * Shows the service's error message, or `fallback`, until the user closes it, on whatever page they are.
 * `itemName` is shown before the message if the user stopped waiting. Does nothing if the login has expired,
 * because the user has been told.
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
