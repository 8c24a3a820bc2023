import copyIcon from '#assets/images/messages/actions/copy.webp';
import deleteIcon from '#assets/images/messages/actions/delete.webp';
import forwardIcon from '#assets/images/messages/actions/forward.webp';
import quoteIcon from '#assets/images/messages/actions/quote.webp';
import recallIcon from '#assets/images/messages/actions/recall.webp';
import selectIcon from '#assets/images/messages/actions/select.webp';
import { confirmDeletion } from '#kv_component_library/dialogs/showActionSheet.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { copyText } from '#kv_component_library/overlays/copyText.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { ChatTextController } from '#vesmo_tencent_im_ui/input/ChatTextController.ts';
import { previewDigest, quoteDigest } from '#vesmo_tencent_im_ui/messageDigest.ts';
import { senderOf } from '#vesmo_tencent_im_ui/senderOf.ts';
import { deleteMessages, recallMessage } from './changeMessages.ts';
import { forwardMessages } from './forwardMessages.ts';
import { isSent } from './isSent.ts';
import { MessageSelection } from './MessageSelection.ts';

export interface MessageAction {
  label: string;
  icon: string;
  run: () => void;
}

/** Time in ms in which users can recall their messages. */
const recallTime = 2 * 60_000;

/** Returns the actions that the user can choose for a message. */
export function messageActions(chat: Route, message: Message | OutgoingMessage): MessageAction[] {
  const { content } = message;
  const copy = content.kind === 'text' && {
    label: '复制',
    icon: copyIcon,
    run: () => copyText(content.text),
  };
  const remove = {
    label: '删除',
    icon: deleteIcon,
    run: async () => {
      if (await confirmDeletion(chat, '确定删除这条消息')) await deleteMessages(chat, [message]);
    },
  };
  return [copy, ...(isSent(message) ? sentActions(chat, message) : []), remove].filter((action) => !!action);
}

function sentActions(chat: Route, message: Message) {
  const { id, content, senderId } = message;
  const canRecall = senderId === messaging.userId && messaging.ageOf(message) < recallTime;
  return [
    { label: '转发', icon: forwardIcon, run: () => forwardMessages(chat, [message], false) },
    {
      label: '引用',
      icon: quoteIcon,
      run: () =>
        chat.controller(ChatTextController)?.quote({
          id,
          senderName: senderOf(message),
          digest: quoteDigest(content),
          preview: previewDigest(content),
        }),
    },
    { label: '多选', icon: selectIcon, run: () => chat.controller(MessageSelection)?.begin(message) },
    canRecall && { label: '撤回', icon: recallIcon, run: () => recallMessage(chat, message) },
  ];
}
