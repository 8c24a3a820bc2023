import { settings } from '#common/settings.ts';
import type { Conversation, ConversationId } from '#kv_tencent_im_sdk/MessagingService.ts';

/** What the message centre sorts messages into; those of the system are the platform's notices. */
export type MessageCategory = 'systemMessage' | 'chat' | 'groupon';

/** Some environments put their name in front. */
const noticeAccounts = ['administrator', 'systemMessageAccount', 'unprocessedMessageAccount'];

const customerServiceAccounts = ['@customer_service_account', settings.customerServiceImAccountId];

/** Where a conversation is listed and counted; null where it isn't. */
export function conversationCategory(conversation: ConversationId): MessageCategory | null {
  const [, kind, peer = ''] = /^(c2c|group)_(.+)$/.exec(conversation) ?? [];
  if (kind === 'group') return groupKind(peer) === 7 ? 'groupon' : null;
  if (noticeAccounts.some((account) => peer.endsWith(account))) return 'systemMessage';
  return !peer || customerServiceAccounts.some((account) => peer.includes(account)) ? null : 'chat';
}

/** The platform ends a group's id in the number of its kind; 7 are group purchases. */
const groupKind = (groupId: string) => Number(/\d+$/.exec(groupId)?.[0]);

export const countUnread = (conversations: readonly Conversation[]): number =>
  conversations.reduce((sum, { unread }) => sum + unread, 0);
