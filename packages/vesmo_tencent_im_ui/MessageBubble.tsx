import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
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

export const MessageBubble = observer(function MessageBubble({ message, before }: MessageBubbleProps) {
  const { senderId, senderName, conversationId, time } = message;
  const isOwn = senderId === messaging.userId;
  const label = time - (before?.time ?? 0) > pause && timeLabel(time);
  return (
    <>
      {label && <time className={styles.time}>{label}</time>}
      <Bubble isOwn={isOwn} sender={isGroup(conversationId) && !isOwn && senderName}>
        {messageDigest(message)}
      </Bubble>
    </>
  );
});

export const UnsentBubble = observer(function UnsentBubble({ unsent }: { unsent: UnsentMessage }) {
  const { message, state, retry } = unsent;
  return (
    <>
      <Bubble isOwn isFaint>
        {messageDigest(message)}
      </Bubble>
      {state === 'waiting' && (
        <button type="button" className={styles.unsent} onClick={retry}>
          等待发送，点击重试
        </button>
      )}
      {state === 'refused' && <span className={styles.unsent}>无法发送</span>}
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
  return !day || day === clock ? day : `${day} ${clock}`;
}
