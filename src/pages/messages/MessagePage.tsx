import { type ReactNode, useState } from 'react';
import type { MessageCategory } from '#common/messaging/conversationCategory.ts';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { ConnectionLine } from '#vesmo_tencent_im_ui/ConnectionLine.tsx';
import { ConversationList } from './ConversationList.tsx';
import { MessageCategoryBar } from './MessageCategoryBar.tsx';
import { MessageController } from './MessageController.ts';
import styles from './MessagePage.module.css';
import { NoticeListView } from './notices/NoticeListView.tsx';

const titles = { systemMessage: '系统消息', chat: '聊天', groupon: '团购群' };

/** The message centre, with the platform's notices on a light background and chats on a dark one. */
function MessagePage() {
  const { category } = useController(MessageController);
  const pane = (one: MessageCategory, list: ReactNode) => <Pane isOpen={one === category}>{list}</Pane>;
  return (
    <>
      <PageHeader title={titles[category]} titleStyle="ink32Semibold" />
      <div className={`${styles.centre} ${category === 'systemMessage' ? '' : styles.dark}`}>
        <MessageCategoryBar />
        <div className={styles.content}>
          {category !== 'systemMessage' && <ConnectionLine />}
          {pane('systemMessage', <NoticeListView />)}
          {pane('chat', <ConversationList category="chat" />)}
          {pane('groupon', <ConversationList category="groupon" />)}
        </div>
      </div>
    </>
  );
}

/** Rendered when it is first opened, and only hidden afterwards, so that it keeps its scroll position. */
function Pane({ isOpen, children }: { isOpen: boolean; children: ReactNode }) {
  const [isDrawn, setIsDrawn] = useState(isOpen);
  if (isOpen && !isDrawn) setIsDrawn(true);
  return (
    <div className={styles.pane} hidden={!isOpen}>
      {isDrawn && children}
    </div>
  );
}

export default page(MessagePage, [MessageController]);
