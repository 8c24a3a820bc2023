import { logException } from '#common/logging/logException.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { checkConnectivity } from '#native/network.ts';
import { clearSessionPreferences } from './loginState.ts';
import { closeUserDatabase } from './userDatabase.ts';

/** Ends the login and leads to the login page. Without a connection everything stays as it is. */
export async function logoutToLogin(): Promise<void> {
  if ((await checkConnectivity()) === 'none') {
    showToast('网络连接已断开，请重新连接。');
    return;
  }
  try {
    await runWithLoading(clearSessionPreferences, '退出中...');
    closeUserDatabase();
    await appNavigator.replaceAll('/login_code_pwd', { showBack: false });
  } catch (error) {
    logException(error);
  }
}
