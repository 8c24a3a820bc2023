import { reaction } from 'mobx';
import { coalesce } from '#kv_component_library/state/coalesce.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { conversationCategory } from './conversationCategory.ts';

/**
 * Calls `fetchNews` when the platform has sent the user a notice, including notices that arrived while
 * messaging was disconnected. Returns a function that ends this.
 */
export function watchNotices(fetchNews: () => Promise<unknown>): () => void {
  // After a disconnection, all missed notices arrive at once.
  const refetch = coalesce(fetchNews);
  return reaction(newestNotice, (newest) => {
    if (newest) void refetch();
  });
}

/** Returns the id of the latest notice. */
export const newestNotice = (): string | undefined =>
  messaging.conversations.find(({ id }) => conversationCategory(id) === 'systemMessage')?.lastMessage?.id;
