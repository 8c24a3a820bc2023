import { observer } from 'mobx-react-lite';
import chatIcon from '#assets/images/messages/chat.webp';
import grouponIcon from '#assets/images/messages/groupon.webp';
import noticeIcon from '#assets/images/messages/system_notice.webp';
import { useController } from '#kv_component_library/navigation/page.ts';
import { RedDotBadge } from '#kv_ui/RedDotBadge.tsx';
import styles from './MessageCategoryBar.module.css';
import { MessageController } from './MessageController.ts';

const categories = [
  { type: 'systemMessage', title: '系统', icon: noticeIcon },
  { type: 'chat', title: '聊天', icon: chatIcon },
  { type: 'groupon', title: '团购群', icon: grouponIcon },
] as const;

/** The sections of the message centre, on its left side. The bar has the colours of the current section. */
export const MessageCategoryBar = observer(function MessageCategoryBar() {
  const centre = useController(MessageController);
  return (
    <nav className={`${styles.bar} ${centre.category === 'systemMessage' ? '' : styles.dark}`}>
      {categories.map(({ type, title, icon }) => (
        <button
          key={type}
          type="button"
          aria-current={type === centre.category ? 'page' : undefined}
          onClick={() => centre.select(type)}
        >
          <span className={styles.icon} style={{ WebkitMaskImage: `url("${icon}")` }} />
          {title}
          <RedDotBadge count={centre.unreadOf(type)} className={styles.dot} />
        </button>
      ))}
    </nav>
  );
});
