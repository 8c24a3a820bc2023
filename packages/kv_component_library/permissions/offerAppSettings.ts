import { showChoiceDialog, showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { openAppSettings, type Permission } from '#native/permissions.ts';

interface Offer {
  title?: string;
  labels?: readonly [string, string];
  /** Which the settings have to allow, where not all stand on one page. */
  permission?: Permission;
}

/** After a refusal: says what the permission is for and, if the user likes, opens the app's settings. */
export async function offerAppSettings(
  opener: Opener,
  message: string,
  { title = '提示', labels = ['取消', '前往开启'], permission }: Offer = {},
): Promise<void> {
  const choice = await showChoiceDialog(opener, { title, message, labels });
  if (choice === 1) await showAppSettings(opener, permission);
}

/** Browsers open their settings for no page: there the user reads where to find them. */
export async function showAppSettings(opener: Opener, permission?: Permission): Promise<void> {
  if (!(await openAppSettings(permission))) {
    await showTipDialog(opener, '请点击浏览器地址栏左侧的图标，在网站权限中选择允许，然后重试。');
  }
}
