import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { LongText } from '#kv_ui/LongText.tsx';
import { messageDigest } from '#vesmo_tencent_im_ui/messageDigest.ts';
import { FileContent } from './FileContent.tsx';
import { ImageContent } from './ImageContent.tsx';
import { MergedContent } from './MergedContent.tsx';
import styles from './MessageContentView.module.css';
import { SoundContent } from './SoundContent.tsx';
import { VideoContent } from './VideoContent.tsx';

interface MessageContentViewProps {
  message: Message | OutgoingMessage;
  isOwn: boolean;
}

/** The content of a message in its bubble. Text is always shown as text, never as HTML. */
export function MessageContentView({ message, isOwn }: MessageContentViewProps) {
  const { id, content } = message;
  switch (content.kind) {
    case 'image':
      return <ImageContent id={id} content={content} isOwn={isOwn} />;
    case 'sound':
      return <SoundContent id={id} content={content} isOwn={isOwn} />;
    case 'video':
      return <VideoContent id={id} content={content} isOwn={isOwn} />;
    case 'file':
      return <FileContent id={id} content={content} isOwn={isOwn} />;
    case 'merged':
      return <MergedContent record={content} />;
    default:
      return (
        <p className={`${styles.text} ${isOwn ? styles.own : ''}`}>
          <LongText>
            {content.kind === 'location'
              ? `${messageDigest(message)} ${content.name}`
              : messageDigest(message)}
          </LongText>
        </p>
      );
  }
}
