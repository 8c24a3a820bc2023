import { reaction } from 'mobx';
import { coalesce } from '#kv_component_library/state/coalesce.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { conversationCategory } from './conversationCategory.ts';

/**
 * Asks for news when the platform has sent the user something, also while messaging was away. Answers how to end
 * that.
 */
export function watchNotices(fetchNews: () => Promise<unknown>): () => void {
  // After a time offline, all that was missed comes at once.
  const refetch = coalesce(fetchNews);
  return reaction(newestNotice, (newest) => {
    if (newest) void refetch();
  });
}

/** The message by which it came. */
export const newestNotice = (): string | undefined =>
  messaging.conversations.find(({ id }) => conversationCategory(id) === 'systemMessage')?.lastMessage?.id;
