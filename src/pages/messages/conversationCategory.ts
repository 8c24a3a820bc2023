import { settings } from '#common/settings.ts';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';

/** What the message centre sorts messages into. */
export type MessageCategory = 'systemMessage' | 'chat' | 'groupon';

/** Some environments put their name in front. */
const noticeAccounts = ['systemMessageAccount', 'unprocessedMessageAccount'];

const customerServiceAccounts = ['@customer_service_account', settings.customerServiceImAccountId];

/** Where a conversation is listed and counted; null where it isn't. */
export function conversationCategory({
  isGroup,
  peerId,
}: Pick<Conversation, 'isGroup' | 'peerId'>): MessageCategory | null {
  if (isGroup) return groupKind(peerId) === 7 ? 'groupon' : null;
  if (noticeAccounts.some((account) => peerId.endsWith(account))) return 'systemMessage';
  return customerServiceAccounts.some((account) => peerId.includes(account)) ? null : 'chat';
}

/** The platform ends a group's id in the number of its kind; 7 are group purchases. */
const groupKind = (groupId: string) => Number(/\d+$/.exec(groupId)?.[0]);
