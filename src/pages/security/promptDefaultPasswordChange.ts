import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { accountSceneInfo } from '#common/session/accountSceneInfo.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { fetchSceneInfo } from '#pages/account/api.ts';
import { showSetLoginPasswordDialog } from './showSetLoginPasswordDialog.tsx';

const hasDefaultPassword = () => accountSceneInfo.read()?.isDefaultPassword === 1;

/** An account that still has the password the platform gave it gets one of its user's own. */
export async function promptDefaultPasswordChange(main: Route): Promise<void> {
  if (!hasDefaultPassword()) return;
  // It may have been replaced on another phone. Nobody begins anything before they know.
  const response = await runWithLoading(() => withoutErrorToast(() => fetchSceneInfo(currentAccount)));
  // Else the answer is about a login that has ended.
  if (main.isDisposed) return;
  if (response?.ok && response.data) await accountSceneInfo.save(response.data);
  if (hasDefaultPassword()) void showSetLoginPasswordDialog(appNavigator);
}
