import { showChoiceDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { logoutToLogin } from './logoutToLogin.ts';

export async function confirmLogout(opener: Opener): Promise<void> {
  const labels = ['确定退出', '暂不退出'];
  if ((await showChoiceDialog(opener, { message: '确定要退出当前账号吗？', labels })) === 0)
    await logoutToLogin();
}
