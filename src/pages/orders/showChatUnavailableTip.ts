/*
 * Tells the user in a dialog that online chat is being upgraded.
 */
import { showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';

export const showChatUnavailableTip = (opener: Opener) =>
  showTipDialog(opener, '在线聊天功能正在升级中，完成后将可与店家进行在线沟通，敬请期待！');
