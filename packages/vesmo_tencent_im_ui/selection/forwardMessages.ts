import { when } from 'mobx';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showOutcome, showToast } from '#kv_component_library/overlays/toast.tsx';
import type {
  Conversation,
  Message,
  MessageContent,
  OutgoingMessage,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';
import { forwardRefusal, mergedForwardAbstract, mergedForwardTitle, mostOneByOne } from './forwardRules.ts';
import { isSent } from './isSent.ts';

/**
 * Lets the user choose who gets the messages, one by one or as one record. Answers whether that is settled: they are
 * on their way, or the user has given it up.
 */
export async function forwardMessages(
  chat: Route,
  messages: readonly (Message | OutgoingMessage)[],
  isMerged: boolean,
): Promise<boolean> {
  const refusal = forwardRefusal(messages, outbox.hasFailed);
  if (refusal) {
    showToast(refusal);
    return false;
  }
  if (!isMerged && messages.length > mostOneByOne) {
    await showConfirmDialog(chat, '转发消息过多，暂不支持逐条转发');
    return false;
  }
  const receivers = await chat.push<readonly Conversation[]>('/chat_forward');
  const contents = isMerged
    ? [mergedRecord(messages.filter(isSent))]
    : messages.map(({ content }) => content);
  if (receivers?.length) void send(contents, receivers);
  return receivers !== undefined;
}

const mergedRecord = (messages: Message[]): MessageContent => ({
  kind: 'merged',
  title: mergedForwardTitle(messages),
  abstract: mergedForwardAbstract(messages),
  messages,
});

async function send(contents: readonly MessageContent[], receivers: readonly Conversation[]): Promise<void> {
  const ids = new Set<string>();
  for (const { id: conversationId, name } of receivers) {
    for (const content of contents) {
      const id = crypto.randomUUID();
      ids.add(id);
      outbox.send({ id, conversationId, content }, name);
    }
  }
  // Of those that don't arrive the outbox tells.
  const left = () => outbox.messages.filter(({ message }) => ids.has(message.id));
  await when(() => left().every(({ isWaiting, isRefused }) => isWaiting || isRefused));
  if (!left().length) showOutcome('已转发');
}
