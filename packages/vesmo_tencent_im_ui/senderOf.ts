import type { Message } from '#kv_tencent_im_sdk/MessagingService.ts';

/** Returns the name of the message's sender, or their id if there is no name. */
export const senderOf = ({ senderName, senderId }: Pick<Message, 'senderName' | 'senderId'>): string =>
  senderName || senderId;
