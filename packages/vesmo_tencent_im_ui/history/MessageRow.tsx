import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { formatDateTime } from '#kv_component_library/dateTime.ts';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { useLongPress } from '#kv_component_library/views/useLongPress.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { RadioIcon } from '#kv_ui/RadioIcon.tsx';
import { MessageContentView } from '#vesmo_tencent_im_ui/contents/MessageContentView.tsx';
import { conversationTimeLabel } from '#vesmo_tencent_im_ui/conversationTimeLabel.ts';
import { ChatTextController } from '#vesmo_tencent_im_ui/input/ChatTextController.ts';
import { isGroup } from '#vesmo_tencent_im_ui/isGroup.ts';
import { messageDigest } from '#vesmo_tencent_im_ui/messageDigest.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';
import type { UnsentMessage } from '#vesmo_tencent_im_ui/outbox/UnsentMessage.ts';
import { MessageSelection } from '#vesmo_tencent_im_ui/selection/MessageSelection.ts';
import { showMessageMenu } from '#vesmo_tencent_im_ui/selection/showMessageMenu.tsx';
import styles from './MessageRow.module.css';

/** ms after which a message begins something new: the time stands above it. */
const pause = 5 * 60_000;

interface MessageRowProps {
  message: Message;
  /** The one above it. */
  before: Message | undefined;
}

export const MessageRow = observer(function MessageRow({ message, before }: MessageRowProps) {
  const { senderId, senderName, conversationId, time, isRecalled, isRead, content } = message;
  const isOwn = senderId === messaging.userId;
  const label = time - (before?.time ?? 0) > pause && timeLabel(time);
  return (
    <>
      {label && <time className={styles.note}>{label}</time>}
      {isRecalled || content.kind === 'tips' ? (
        <p className={styles.note}>
          {isRecalled ? `${isOwn ? '你' : senderName}撤回了一条消息` : messageDigest(message)}
        </p>
      ) : (
        <Said message={message} sender={isOwn ? undefined : message}>
          {isOwn && !isGroup(conversationId) && (
            <span className={styles.state}>{isRead ? '已读' : '未读'}</span>
          )}
        </Said>
      )}
    </>
  );
});

export const UnsentRow = observer(function UnsentRow({ unsent }: { unsent: UnsentMessage }) {
  const { message, isWaiting, isRefused, hasFiles, progress } = unsent;
  return (
    <Said message={message}>
      {isWaiting || isRefused ? (
        <button type="button" className={styles.retry} onClick={() => outbox.retry(unsent)}>
          {isRefused ? '发送失败' : '等待发送'}，点击重试
        </button>
      ) : (
        <span className={styles.state}>{hasFiles && `${Math.floor(100 * progress)}%`}</span>
      )}
    </Said>
  );
});

interface SaidProps {
  message: Message | OutgoingMessage;
  /** Undefined for what the user has said. */
  sender?: Message;
  /** What has become of it. */
  children: ReactNode;
}

/** A message beside the one who has written it. */
const Said = observer(function Said({ message, sender, children }: SaidProps) {
  const route = useRoute();
  const selection = useController(MessageSelection);
  const openMenu = useLongPress((bubble) => showMessageMenu(route, bubble, message));
  const isMarked = selection.has(message.id);
  return (
    <article className={`${styles.row} ${sender ? '' : styles.own}`}>
      {selection.isOn && (
        <label className={styles.mark}>
          <input
            type="checkbox"
            aria-label={messageDigest(message)}
            checked={isMarked}
            onChange={() => selection.toggle(message.id)}
          />
          <RadioIcon checked={isMarked} />
        </label>
      )}
      {sender && <Sender message={sender} />}
      <div className={styles.said}>
        {sender && isGroup(sender.conversationId) && <span className={styles.name}>{sender.senderName}</span>}
        <div className={styles.bubble} {...openMenu}>
          <MessageContentView message={message} isOwn={!sender} />
        </div>
        {message.quote && (
          <p className={styles.quote}>
            {message.quote.senderName}：{message.quote.digest}
          </p>
        )}
      </div>
      {children}
    </article>
  );
});

function Sender({ message }: { message: Message }) {
  const { mention } = useController(ChatTextController);
  const name = useLongPress(() => mention({ userId: message.senderId, name: message.senderName }));
  return (
    <div className={styles.avatar} {...name}>
      <AvatarView url="" size={72} />
    </div>
  );
}

function timeLabel(time: number): string {
  const [day, clock] = [conversationTimeLabel(time), formatDateTime(new Date(time), 'HH:mm')];
  return !day || day === clock ? day : `${day} ${clock}`;
}
