import { showChoiceDialog, showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { openAppSettings } from '#native/permissions.ts';

/** After a refusal: says what the permission is for and, if the user likes, opens the app's settings. */
export async function offerAppSettings(
  opener: Opener,
  message: string,
  title = '提示',
  labels: readonly [string, string] = ['取消', '前往开启'],
): Promise<void> {
  if ((await showChoiceDialog(opener, { title, message, labels })) === 1) await showAppSettings(opener);
}

/** Browsers open their settings for no page: there the user reads where to find them. */
export async function showAppSettings(opener: Opener): Promise<void> {
  if (!(await openAppSettings())) {
    await showTipDialog(opener, '请点击浏览器地址栏左侧的图标，在网站权限中选择允许，然后重试。');
  }
}
