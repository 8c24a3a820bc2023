import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';

export const showChatUnavailableTip = (opener: Opener) =>
  showActionDialog(opener, {
    title: '提示',
    message: '在线聊天功能正在升级中，完成后将可与店家进行在线沟通，敬请期待！',
    confirmText: '我知道了',
  });
