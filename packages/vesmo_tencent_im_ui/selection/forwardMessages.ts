import { when } from 'mobx';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showOutcome, showToast } from '#kv_component_library/overlays/toast.tsx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type {
  Conversation,
  Message,
  MessageContent,
  OutgoingMessage,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';
import { forwardRefusal, mergedForwardAbstract, mergedForwardTitle, mostOneByOne } from './forwardRules.ts';
import { isSent } from './isSent.ts';

/**
 * Lets the user choose who gets the messages, one by one or as one record. Answers whether that is settled: they are
 * on their way, or the user has cancelled it. Whoever only goes back may still want it.
 */
export async function forwardMessages(
  chat: Route,
  messages: readonly (Message | OutgoingMessage)[],
  isMerged: boolean,
): Promise<boolean> {
  const refusal = forwardRefusal(messages, outbox.isRefused);
  if (refusal) {
    showToast(refusal);
    return false;
  }
  if (!isMerged && messages.length > mostOneByOne) {
    await showConfirmDialog(chat, '转发消息过多，暂不支持逐条转发');
    return false;
  }
  const receivers = await chat.push('/chat_forward');
  if (!receivers?.length) return !!receivers;
  // Meanwhile some may have been taken back.
  const valid = messages.filter(({ id }) => !chat.controller(ChatController)?.history.isRecalled(id));
  const contents = isMerged ? [mergedRecord(valid.filter(isSent))] : valid.map(({ content }) => content);
  if (valid.length > 0) void send(contents, receivers);
  else showToast('消息已撤回，无法转发');
  return true;
}

const mergedRecord = (messages: Message[]): MessageContent => ({
  kind: 'merged',
  title: mergedForwardTitle(messages),
  abstract: mergedForwardAbstract(messages),
  messages,
});

async function send(contents: readonly MessageContent[], receivers: readonly Conversation[]): Promise<void> {
  const ids = new Set<string>();
  const endWatch = messaging.onMessage(({ id }) => ids.delete(id));
  for (const { id: conversationId, name } of receivers) {
    for (const content of contents) {
      const id = crypto.randomUUID();
      ids.add(id);
      outbox.send({ id, conversationId, content }, name);
    }
  }
  await when(() => ![...ids].some(outbox.isSending));
  endWatch();
  // Of those that haven't arrived the outbox tells.
  if (!ids.size) showOutcome('已转发');
}
