import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { canReload } from '#native/network.ts';

/** Checks before a reload of the app that it can be loaded again. If not, tells the user that there is no network. */
export function ensureReloadable(): boolean {
  const isOnline = canReload();
  if (!isOnline) showToast('无网络');
  return isOnline;
}
