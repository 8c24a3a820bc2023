import type { MessageContent } from '#kv_tencent_im_sdk/MessagingService.ts';

/** Props of the components that show one kind of content. */
export interface ContentProps<Kind extends MessageContent['kind']> {
  /** The id of the message. */
  id: string;
  content: Extract<MessageContent, { kind: Kind }>;
  isOwn: boolean;
}
