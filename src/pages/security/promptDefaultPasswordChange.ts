import { accountSceneInfo } from '#common/session/accountSceneInfo.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { showSetLoginPasswordDialog } from './showSetLoginPasswordDialog.tsx';

/** An account that still has the password the platform gave it gets one of its user's own. */
export function promptDefaultPasswordChange(): void {
  if (accountSceneInfo.read()?.isDefaultPassword === 1) void showSetLoginPasswordDialog(appNavigator);
}
