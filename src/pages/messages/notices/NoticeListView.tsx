import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import noContent from '#assets/images/other/no_content.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { MessageController } from '../MessageController.ts';
import { NoticeCard } from './NoticeCard.tsx';

/** The list of the platform's notices. */
export const NoticeListView = observer(function NoticeListView() {
  const { notices, topNotice, see } = useController(MessageController);
  const [top] = notices.items;

  useEffect(() => {
    const card = topNotice.current;
    if (!card || !top) return;
    const observer = new IntersectionObserver((entries) => entries.at(-1)?.isIntersecting && see(top), {
      root: card.parentElement,
      // The notice only counts as seen if more than its edge is visible.
      rootMargin: '-40px 0px 0px',
    });
    observer.observe(card);
    return () => observer.disconnect();
  }, [top, topNotice, see]);

  return (
    <RefreshListView
      list={notices}
      hasCards
      row={(notice, index) => (
        <div key={notice.id} ref={index === 0 ? topNotice : undefined}>
          <NoticeCard notice={notice} />
        </div>
      )}
      empty={<EmptyNotice picture={noContent} text="暂无通知" />}
    />
  );
});
