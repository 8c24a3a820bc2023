import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { ChatAppBar } from '#vesmo_tencent_im_ui/ChatAppBar.tsx';
import { ConnectionLine } from '#vesmo_tencent_im_ui/ConnectionLine.tsx';
import { ConversationList } from './ConversationList.tsx';
import { MessageCategoryBar } from './MessageCategoryBar.tsx';
import { MessageController } from './MessageController.ts';
import styles from './MessagePage.module.css';
import { NoticeListView } from './notices/NoticeListView.tsx';

/** The message centre: the platform's notices on light ground, what people write on dark. */
function MessagePage() {
  const { category } = useController(MessageController);
  const isChat = category !== 'systemMessage';
  return (
    <>
      {isChat ? (
        <ChatAppBar title={category === 'chat' ? '聊天' : '团购群'} />
      ) : (
        <PageHeader title="系统消息" />
      )}
      <div className={`${styles.centre} ${isChat ? styles.dark : ''}`}>
        <MessageCategoryBar />
        <main className={styles.content}>
          <ConnectionLine />
          {/* Only hidden: the user finds their place again. */}
          <div style={{ display: isChat ? 'none' : 'contents' }}>
            <NoticeListView />
          </div>
          {isChat && <ConversationList key={category} category={category} />}
        </main>
      </div>
    </>
  );
}

export default page(MessagePage, [MessageController]);
