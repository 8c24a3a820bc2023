import { observer } from 'mobx-react-lite';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';
import { RedDotBadge } from '#kv_ui/RedDotBadge.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { ConversationAvatar } from './ConversationAvatar.tsx';
import styles from './ConversationListItem.module.css';
import { conversationTimeLabel } from './conversationTimeLabel.ts';
import { messageDigest } from './messageDigest.ts';

interface ConversationListItemProps {
  conversation: Conversation;
  onOpen: () => void;
}

/** A conversation in a list, with its last message. */
export const ConversationListItem = observer(function ConversationListItem({
  conversation,
  onOpen,
}: ConversationListItemProps) {
  const { id, name, unread, lastMessage } = conversation;
  const sender = lastMessage?.senderName;
  return (
    <button type="button" className={styles.card} onClick={onOpen}>
      <span className={styles.avatar}>
        <ConversationAvatar id={id} />
        <RedDotBadge count={unread} className={styles.dot} />
      </span>
      <span className={styles.texts}>
        <span className={styles.head}>
          <span className={styles.name}>{name}</span>
          {lastMessage && <time>{conversationTimeLabel(lastMessage.time)}</time>}
        </span>
        <span className={styles.last}>
          {sender && (
            <>
              <span className={styles.sender}>{sender}</span>：
            </>
          )}
          <span className={styles.digest}>{lastMessage && shortened(messageDigest(lastMessage))}</span>
        </span>
      </span>
    </button>
  );
});
