import { reaction } from 'mobx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { conversationCategory } from './conversationCategory.ts';

/** Tells when the platform has sent the user something, also while messaging was away. Answers how to end that. */
export const watchNotices = (onNews: () => void): (() => void) =>
  reaction(newestNotice, (newest) => {
    if (newest) onNews();
  });

/** The message by which it came. */
export const newestNotice = (): string | undefined =>
  messaging.conversations.find(({ id }) => conversationCategory(id) === 'systemMessage')?.lastMessage?.id;
