import { showChoiceDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { logoutToLogin } from './logoutToLogin.ts';

export async function confirmLogout(): Promise<void> {
  const labels = ['确定退出', '暂不退出'];
  if ((await showChoiceDialog({ message: '确定要退出当前账号吗？', labels })) === 0) await logoutToLogin();
}
