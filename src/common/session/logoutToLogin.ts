import { logException } from '#common/logging/logException.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { checkConnectivity } from '#native/network.ts';
import { removeDrafts } from './draft.ts';
import { clearSessionPreferences } from './loginState.ts';
import { closeUserDatabase } from './userDatabase.ts';

let isRunning = false;

/** Whether a logout is running. If so, the pages of the user are about to close. */
export const isLoggingOut = (): boolean => isRunning;

/**
 * Logs out and opens the login page. Does nothing without a connection. With `isExpired`, drafts are kept,
 * because the user didn't want to log out.
 */
export async function logoutToLogin({ isExpired = false } = {}): Promise<void> {
  if ((await checkConnectivity()) === 'none') {
    showToast('网络连接已断开，请重新连接。');
    return;
  }
  isRunning = true;
  try {
    if (!isExpired) await removeDrafts();
    await runWithLoading(clearSessionPreferences, '退出中...');
    closeUserDatabase();
    await appNavigator.replaceAll('/login_code_pwd', { showBack: false });
  } catch (error) {
    logException(error);
  } finally {
    isRunning = false;
  }
}
