/*
 * Tells group conversations from others by the prefix of their id alone.
 */
import type { ConversationId } from '#kv_tencent_im_sdk/MessagingService.ts';

export const isGroup = (conversation: ConversationId): boolean => conversation.startsWith('group_');
