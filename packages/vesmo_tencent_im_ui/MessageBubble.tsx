import { observer } from 'mobx-react-lite';
import { memo, type ReactNode } from 'react';
import { formatDateTime } from '#kv_component_library/dateTime.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message } from '#kv_tencent_im_sdk/MessagingService.ts';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { conversationTimeLabel } from './conversationTimeLabel.ts';
import { isGroup } from './isGroup.ts';
import styles from './MessageBubble.module.css';
import { messageDigest } from './messageDigest.ts';
import type { UnsentMessage } from './Outbox.ts';

/** ms after which a message begins something new: the time stands above it. */
const pause = 5 * 60_000;

interface MessageBubbleProps {
  message: Message;
  /** The one above it. */
  before: Message | undefined;
}

export const MessageBubble = memo(function MessageBubble({ message, before }: MessageBubbleProps) {
  const { senderId, senderName, conversationId, time } = message;
  const isOwn = senderId === messaging.userId;
  return (
    <>
      {time - (before?.time ?? 0) > pause && <time className={styles.time}>{timeLabel(time)}</time>}
      <Bubble isOwn={isOwn} sender={isGroup(conversationId) && !isOwn && senderName}>
        {messageDigest(message)}
      </Bubble>
    </>
  );
});

interface UnsentBubbleProps {
  unsent: UnsentMessage;
  onRetry: (unsent: UnsentMessage) => void;
}

export const UnsentBubble = observer(function UnsentBubble({ unsent, onRetry }: UnsentBubbleProps) {
  return (
    <>
      <Bubble isOwn isFaint={!unsent.hasFailed}>
        {messageDigest(unsent.message)}
      </Bubble>
      {unsent.hasFailed && (
        <button type="button" className={styles.retry} onClick={() => onRetry(unsent)}>
          发送失败，点击重发
        </button>
      )}
    </>
  );
});

interface BubbleProps {
  isOwn: boolean;
  isFaint?: boolean;
  sender?: string | false;
  children: ReactNode;
}

const Bubble = ({ isOwn, isFaint, sender, children }: BubbleProps) => (
  <article className={`${styles.row} ${isOwn ? styles.own : ''} ${isFaint ? styles.faint : ''}`}>
    {!isOwn && <AvatarView url="" size={72} />}
    <div className={styles.said}>
      {sender && <span className={styles.sender}>{sender}</span>}
      <p className={styles.text}>{children}</p>
    </div>
  </article>
);

function timeLabel(time: number): string {
  const [day, clock] = [conversationTimeLabel(time), formatDateTime(new Date(time), 'HH:mm')];
  return day === clock ? clock : `${day} ${clock}`;
}
