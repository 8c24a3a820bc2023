import { showChoiceDialog, showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { openAppSettings, type Permission } from '#native/permissions.ts';

interface Offer {
  title?: string;
  labels?: readonly [string, string];
  /**
   * The missing permission. For the position, it may be the phone's settings that have to be changed, not
   * those of the app.
   */
  permission?: Permission;
}

/** After the user has denied a permission, explains what it is for and offers to open the app's settings. */
export async function offerAppSettings(
  opener: Opener,
  message: string,
  { title = '提示', labels = ['取消', '前往开启'], permission }: Offer = {},
): Promise<void> {
  const choice = await showChoiceDialog(opener, { title, message, labels });
  if (choice === 1) await showAppSettings(opener, permission);
}

/** Opens the settings. Browsers don't allow that, so there a message tells the user where to find them. */
export async function showAppSettings(opener: Opener, permission?: Permission): Promise<void> {
  if (!(await openAppSettings(permission))) {
    await showTipDialog(opener, '请点击浏览器地址栏左侧的图标，在网站权限中选择允许，然后重试。');
  }
}
