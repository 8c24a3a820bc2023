import { showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { userStoppedWaiting } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { type ApiResponse, sessionExpiredCode } from './request.ts';

/**
 * Says why a service refuses, or else the fallback, until the user has read it; wherever they are. `about` names what
 * was to be changed, for users who haven't waited. That a login has expired is known already.
 */
export async function showErrorDialog(
  answer: ApiResponse<unknown>,
  fallback: string,
  about = '',
): Promise<void> {
  if (answer.code === sessionExpiredCode) return;
  const reason = answer.message || fallback;
  await showTipDialog(appNavigator, about && userStoppedWaiting(answer) ? `${about}：${reason}` : reason);
}
