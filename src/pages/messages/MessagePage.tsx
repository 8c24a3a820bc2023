import { Activity } from 'react';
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

/** The message centre: the platform's notices on light ground, what people write on dark. */
function MessagePage() {
  const { category } = useController(MessageController);
  /** What isn't in sight is only hidden: the user finds their place again. */
  const modeOf = (one: MessageCategory) => (one === category ? 'visible' : 'hidden');
  return (
    <>
      <PageHeader title={titles[category]} titleStyle="ink32Semibold" />
      <div className={`${styles.centre} ${category === 'systemMessage' ? '' : styles.dark}`}>
        <MessageCategoryBar />
        <main className={styles.content}>
          <ConnectionLine />
          <Activity mode={modeOf('systemMessage')}>
            <NoticeListView />
          </Activity>
          <Activity mode={modeOf('chat')}>
            <ConversationList category="chat" />
          </Activity>
          <Activity mode={modeOf('groupon')}>
            <ConversationList category="groupon" />
          </Activity>
        </main>
      </div>
    </>
  );
}

export default page(MessagePage, [MessageController]);
