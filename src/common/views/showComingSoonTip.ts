import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';

/** For an entry whose pages are still to be built. */
export const showComingSoonTip = (opener: Opener, feature: string) =>
  showActionDialog(opener, {
    title: '提示',
    message: `${feature}功能正在升级中，敬请期待！`,
    confirmText: '我知道了',
  });
