import { logException } from '#common/logging/logException.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { checkConnectivity } from '#native/network.ts';
import { removeDrafts } from './draft.ts';
import { clearSessionPreferences } from './loginState.ts';
import { closeUserDatabase } from './userDatabase.ts';

let isRunning = false;

/** The login ends, and the pages that were for it are about to close. */
export const isLoggingOut = (): boolean => isRunning;

/**
 * Ends the login and leads to the login page. Without a connection everything stays as it is. `isExpired`: the user
 * didn't want to go, and finds again what they were entering.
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
