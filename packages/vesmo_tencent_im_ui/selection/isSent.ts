import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';

/** Whether the service has stored the message. */
export const isSent = (message: Message | OutgoingMessage): message is Message => 'position' in message;
