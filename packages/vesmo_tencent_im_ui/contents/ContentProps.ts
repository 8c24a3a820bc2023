import type { MessageContent } from '#kv_tencent_im_sdk/MessagingService.ts';

/** What the view of one kind of content gets. */
export interface ContentProps<Kind extends MessageContent['kind']> {
  /** The message's. */
  id: string;
  content: Extract<MessageContent, { kind: Kind }>;
  isOwn: boolean;
}
