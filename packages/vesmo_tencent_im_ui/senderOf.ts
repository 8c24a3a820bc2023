import type { Message } from '#kv_tencent_im_sdk/MessagingService.ts';

/** What to call the one who has written a message. */
export const senderOf = ({ senderName, senderId }: Pick<Message, 'senderName' | 'senderId'>): string =>
  senderName || senderId;
