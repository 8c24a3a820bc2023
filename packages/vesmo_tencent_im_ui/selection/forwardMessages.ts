import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import type {
  Conversation,
  Message,
  MessageContent,
  OutgoingMessage,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';
import {
  forwardError,
  maxSeparateMessages,
  mergedForwardAbstract,
  mergedForwardTitle,
  plainDialog,
} from './forwardRules.ts';
import { isSent } from './isSent.ts';

/**
 * Lets the user select the receivers and forwards the messages, separately or as one record. Returns false if
 * the user went back without deciding, so that the selection stays. Returns true if the messages are being
 * sent or the user cancelled.
 */
export async function forwardMessages(
  chat: Route,
  messages: readonly (Message | OutgoingMessage)[],
  isMerged: boolean,
): Promise<boolean> {
  const error = forwardError(messages, outbox.isRefused, isMerged);
  if (error) {
    showToast(error);
    return false;
  }
  if (!isMerged && messages.length > maxSeparateMessages) {
    const message = '转发消息过多，暂不支持逐条转发';
    await showActionDialog(chat, { ...plainDialog, message });
    return false;
  }
  const receivers = await chat.push('/chat_forward');
  if (!receivers?.length) return !!receivers;
  // Some messages may have been recalled meanwhile.
  const valid = messages.filter(({ id }) => !chat.controller(ChatController)?.history.isRecalled(id));
  const contents = isMerged ? [mergedRecord(valid.filter(isSent))] : valid.map(({ content }) => content);
  if (valid.length > 0) send(contents, receivers);
  else showToast('消息已撤回，无法转发');
  return true;
}

const mergedRecord = (messages: Message[]): MessageContent => ({
  kind: 'merged',
  title: mergedForwardTitle(messages),
  abstract: mergedForwardAbstract(messages),
  messages,
});

/** Errors are shown by the outbox. */
function send(contents: readonly MessageContent[], receivers: readonly Conversation[]): void {
  for (const { id: conversationId, name } of receivers) {
    for (const content of contents) outbox.send({ id: crypto.randomUUID(), conversationId, content }, name);
  }
}
