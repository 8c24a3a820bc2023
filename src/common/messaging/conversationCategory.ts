import { settings } from '#common/settings.ts';
import type { Conversation, ConversationId } from '#kv_tencent_im_sdk/MessagingService.ts';

/** The sections of the message centre. 'systemMessage' contains the platform's notices. */
export type MessageCategory = 'systemMessage' | 'chat' | 'groupon';

/** Matched at the end of an id, because some environments add their name at the start. */
const noticeAccounts = ['administrator', 'systemMessageAccount', 'unprocessedMessageAccount'];

const customerServiceAccounts = ['@customer_service_account', settings.customerServiceImAccountId];

/** Returns the section in which a conversation is listed and counted, or null if it isn't shown. */
export function conversationCategory(conversation: ConversationId): MessageCategory | null {
  const [, kind, peer = ''] = /^(c2c|group)_(.+)$/.exec(conversation) ?? [];
  if (kind === 'group') return groupKind(peer) === 7 ? 'groupon' : null;
  if (noticeAccounts.some((account) => peer.endsWith(account))) return 'systemMessage';
  return !peer || customerServiceAccounts.some((account) => peer.includes(account)) ? null : 'chat';
}

/** The id of a group ends with the number of its kind. 7 stands for group purchases. */
const groupKind = (groupId: string) => Number(/\d+$/.exec(groupId)?.[0]);

export const countUnread = (conversations: readonly Conversation[]): number =>
  conversations.reduce((sum, { unread }) => sum + unread, 0);
