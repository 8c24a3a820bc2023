import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { canReload } from '#native/network.ts';

interface Options {
  /** The user has no choice. */
  isForced?: boolean;
  /** Takes away what would lie on a question. */
  uncover?(): void;
}

/** Before the app is loaded anew: it has to come back, and what a form holds goes only when its user is sure. */
export async function mayReload({ isForced = false, uncover }: Options = {}): Promise<boolean> {
  if (!canReload()) {
    showToast('无网络');
    return false;
  }
  const question = appNavigator.stack.findLast((route) => route.leaveQuestion)?.leaveQuestion;
  if (isForced || !question) return true;
  uncover?.();
  return !!(await showConfirmDialog(appNavigator, question));
}
