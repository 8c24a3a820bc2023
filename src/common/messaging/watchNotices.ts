import { reaction } from 'mobx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { isNotice } from './isNotice.ts';

/** Tells when the platform has sent the user something, also while messaging was away. Answers how to end that. */
export const watchNotices = (onNews: () => void): (() => void) =>
  reaction(newestNotice, (newest) => {
    if (newest) onNews();
  });

const newestNotice = () =>
  messaging.conversations.find(({ id }) => isNotice({ conversationId: id }))?.lastMessage?.id;
