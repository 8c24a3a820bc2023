import type { Message } from '#kv_tencent_im_sdk/MessagingService.ts';
import { messageDigest } from '#vesmo_tencent_im_ui/messageDigest.ts';
import { MergedContent } from '#vesmo_tencent_im_ui/selection/MergedContent.tsx';
import styles from './MessageContentView.module.css';

interface MessageContentViewProps {
  message: Pick<Message, 'content' | 'isRecalled'>;
  isOwn: boolean;
}

/** What a message says, in its bubble. */
export function MessageContentView({ message, isOwn }: MessageContentViewProps) {
  if (message.content.kind === 'merged') return <MergedContent record={message.content} />;
  return <p className={`${styles.text} ${isOwn ? styles.own : ''}`}>{messageDigest(message)}</p>;
}
