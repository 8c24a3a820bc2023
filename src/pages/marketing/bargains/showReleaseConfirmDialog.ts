import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';

/** True when the user is sure. */
export const showReleaseConfirmDialog = (opener: Opener, message: string) =>
  showActionDialog(opener, { title: '提示', message, confirmText: '确认', cancelText: '取消', radius: 4 });
