import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';

/** The service has stored it. */
export const isSent = (message: Message | OutgoingMessage): message is Message => 'position' in message;
