import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { accountSceneInfo } from '#common/session/accountSceneInfo.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { fetchSceneInfo } from '#pages/account/api.ts';
import { showSetLoginPasswordDialog } from './showSetLoginPasswordDialog.tsx';

const hasDefaultPassword = () => accountSceneInfo.read()?.isDefaultPassword === 1;

/** If the account still has the initial password given by the platform, asks the user to change it. */
export async function promptDefaultPasswordChange(main: Route): Promise<void> {
  if (!hasDefaultPassword()) return;
  // The password may have been changed on another phone. The loading box keeps the user from starting
  // anything before this is known.
  const response = await runWithLoading(() => withoutErrorToast(() => fetchSceneInfo(currentAccount)));
  // The user has logged out meanwhile, so the response belongs to another login.
  if (main.isDisposed) return;
  if (response?.ok && response.data) await accountSceneInfo.save(response.data);
  if (hasDefaultPassword()) void showSetLoginPasswordDialog(appNavigator);
}
