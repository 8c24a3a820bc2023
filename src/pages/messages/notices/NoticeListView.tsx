import { useEffect, useState } from 'react';
import noContent from '#assets/images/other/no_content.webp';
import { watchNotices } from '#common/messaging/watchNotices.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { fetchSystemMessagePage } from './api.ts';
import { NoticeCard } from './NoticeCard.tsx';
import styles from './NoticeListView.module.css';

/** What the platform has told the user. New notices come in while it is in sight. */
export function NoticeListView() {
  const route = useRoute();
  const [list] = useState(() =>
    route.make(() => new PagedListController(fetchSystemMessagePage, { id: ({ id }) => id })),
  );
  useEffect(() => {
    void list.refresh();
    return watchNotices(list.update);
  }, [list]);
  return (
    <RefreshListView
      list={list}
      className={styles.list}
      row={(notice) => <NoticeCard key={notice.id} notice={notice} />}
      empty={<EmptyNotice picture={noContent} text="暂无通知" />}
    />
  );
}
