import { observer } from 'mobx-react-lite';
import { memo, type ReactNode } from 'react';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { useLongPress } from '#kv_component_library/views/useLongPress.ts';
import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { TickRow } from '#kv_ui/TickRow.tsx';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { MessageContentView } from '#vesmo_tencent_im_ui/contents/MessageContentView.tsx';
import { ChatTextController } from '#vesmo_tencent_im_ui/input/ChatTextController.ts';
import { isGroup } from '#vesmo_tencent_im_ui/isGroup.ts';
import { messageDigest, quoteText } from '#vesmo_tencent_im_ui/messageDigest.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';
import type { UnsentMessage } from '#vesmo_tencent_im_ui/outbox/UnsentMessage.ts';
import { MessageSelection } from '#vesmo_tencent_im_ui/selection/MessageSelection.ts';
import { showMessageMenu } from '#vesmo_tencent_im_ui/selection/showMessageMenu.tsx';
import { senderOf } from '#vesmo_tencent_im_ui/senderOf.ts';
import styles from './MessageRow.module.css';

interface MessageRowProps {
  message: Message;
  isOwn: boolean;
  /** Shown above the message if it is the first one after a pause. */
  time: string | undefined;
  isSelecting: boolean;
}

/**
 * A row of the message list. It isn't an observer, because there can be thousands; the surrounding block
 * observes the state instead.
 */
export const MessageRow = memo(function MessageRow({ message, isOwn, time, isSelecting }: MessageRowProps) {
  const { conversationId, isRecalled, isRead, content } = message;
  const tip = content.kind === 'tips' && content.text;
  return (
    <>
      {time && <time className={styles.note}>{time}</time>}
      {isRecalled || content.kind === 'tips' ? (
        <p className={styles.note}>
          {isRecalled
            ? `${isOwn ? '您' : shortened(senderOf(message), 12)}撤回了一条消息`
            : shortened(tip || messageDigest(message))}
        </p>
      ) : (
        <Bubble message={message} sender={isOwn ? undefined : message} isSelecting={isSelecting}>
          {isOwn && !isGroup(conversationId) && (
            <span className={styles.state}>{isRead ? '已读' : '未读'}</span>
          )}
        </Bubble>
      )}
    </>
  );
});

export const UnsentRow = observer(function UnsentRow({ unsent }: { unsent: UnsentMessage }) {
  const { message, upload, state } = unsent;
  const isRefused = state === 'refused';
  const { isOn: isSelecting } = useController(MessageSelection);
  return (
    <Bubble message={message} isSelecting={isSelecting}>
      {isRefused || outbox.isHeldUp(unsent) ? (
        <button
          type="button"
          className={`${styles.retry} ${isRefused ? styles.refused : ''}`}
          onClick={() => outbox.retry(unsent)}
        >
          {isRefused ? '发送失败' : '等待发送'}，点击重试
        </button>
      ) : (
        <span className={`${styles.state} ${styles.sending}`}>
          {upload?.progress ? `${Math.floor(100 * upload.progress)}%` : '发送中'}
        </span>
      )}
    </Bubble>
  );
});

interface BubbleProps {
  message: Message | OutgoingMessage;
  /** Undefined for the user's own messages. */
  sender?: Message;
  isSelecting: boolean;
  /** State of the message, such as "sending" or "read". */
  children: ReactNode;
}

/** A message with the avatar of its sender. */
function Bubble({ message, sender, isSelecting, children }: BubbleProps) {
  const route = useRoute();
  const openMenu = useLongPress((bubble) => showMessageMenu(route, bubble, message));
  return (
    <article className={`${styles.row} ${sender ? '' : styles.own}`}>
      {isSelecting && <Mark message={message} />}
      {sender && <Sender message={sender} />}
      <div className={styles.column}>
        {sender && isGroup(sender.conversationId) && <span className={styles.name}>{senderOf(sender)}</span>}
        <div className={styles.line}>
          {children}
          <div className={styles.bubble} {...openMenu}>
            <MessageContentView message={message} isOwn={!sender} />
          </div>
        </div>
        {message.quote && <Quote of={message.quote} />}
      </div>
    </article>
  );
}

const Mark = observer(function Mark({ message }: Pick<BubbleProps, 'message'>) {
  const { has, toggle } = useController(MessageSelection);
  return (
    <TickRow
      className={styles.mark}
      label={shortened(messageDigest(message))}
      checked={has(message.id)}
      onChange={() => toggle(message.id)}
    />
  );
});

const Quote = observer(function Quote({ of }: { of: NonNullable<OutgoingMessage['quote']> }) {
  const { history } = useController(ChatController);
  return <p className={styles.quote}>{history.isRecalled(of.id) ? '引用的消息已撤回' : quoteText(of)}</p>;
});

const Sender = observer(function Sender({ message }: { message: Message }) {
  const { mention } = useController(ChatTextController);
  const name = useLongPress(() => mention({ userId: message.senderId, name: senderOf(message) }));
  return (
    <div data-field className={styles.avatar} {...name}>
      <AvatarView url="" size={72} />
    </div>
  );
});
