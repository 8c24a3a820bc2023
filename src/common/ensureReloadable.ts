import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { canReload } from '#native/network.ts';

/** Before the app is loaded anew: it has to come back. */
export function ensureReloadable(): boolean {
  const isOnline = canReload();
  if (!isOnline) showToast('无网络');
  return isOnline;
}
