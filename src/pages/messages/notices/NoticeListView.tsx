import noContent from '#assets/images/other/no_content.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { MessageController } from '../MessageController.ts';
import { NoticeCard } from './NoticeCard.tsx';
import styles from './NoticeListView.module.css';

/** What the platform has told the user. */
export function NoticeListView() {
  const { notices } = useController(MessageController);
  return (
    <RefreshListView
      list={notices}
      className={styles.list}
      row={(notice) => <NoticeCard key={notice.id} notice={notice} />}
      empty={<EmptyNotice picture={noContent} text="暂无通知" />}
    />
  );
}
