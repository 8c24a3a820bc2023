import { formatDateTime } from '#kv_component_library/dateTime.ts';
import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { ChatAppBar } from '#vesmo_tencent_im_ui/ChatAppBar.tsx';
import { senderOf } from '#vesmo_tencent_im_ui/senderOf.ts';
import styles from './MergedRecordPage.module.css';
import { MessageContentView } from './MessageContentView.tsx';

/** Shows all messages of a forwarded record. */
function MergedRecordPage() {
  const { title, messages } = useRoute<'/chat_record'>().arguments.record;
  return (
    <>
      <ChatAppBar title={title} />
      <PageBody className={styles.messages}>
        {messages.map((message) => (
          <article key={message.id} className={styles.message}>
            <AvatarView url="" size={72} />
            <div className={styles.column}>
              <p className={styles.head}>
                <span className={styles.name}>{senderOf(message)}</span>
                <time>{message.time > 0 && formatDateTime(new Date(message.time), 'yyyy-MM-dd HH:mm')}</time>
              </p>
              <MessageContentView message={message} isOwn={false} />
            </div>
          </article>
        ))}
      </PageBody>
    </>
  );
}

export default page(MergedRecordPage);
