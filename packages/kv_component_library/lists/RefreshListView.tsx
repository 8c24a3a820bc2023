import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef } from 'react';
import { failures } from '#kv_component_library/state/failures.ts';
import type { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { EmptyStateView } from '#kv_component_library/views/EmptyStateView.tsx';
import { FailedNotice } from '#kv_ui/FailedNotice.tsx';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { RefreshView } from './RefreshView.tsx';

interface RefreshListViewProps<T> {
  list: PagedListController<T>;
  row: (item: T, index: number) => ReactNode;
  /** Stands above the items and scrolls with them. */
  head?: ReactNode;
  /** Stands in place of a list that has no items, as a rule an `EmptyNotice`. */
  empty?: ReactNode;
  /** Loads what belongs to the list anew together with it. */
  onPullDown?: () => void;
  /** Off where the list can't be pulled down, as in a sheet that is itself drawn down. */
  canPullDown?: boolean;
  className?: string;
}

/** A list that loads its next page when its end comes into sight and starts anew when pulled down. */
export const RefreshListView = observer(function RefreshListView<T>(props: RefreshListViewProps<T>) {
  const { list, row, head, empty, onPullDown, canPullDown = true, className } = props;
  const refresh = async () => {
    onPullDown?.();
    await list.reload();
    return list.state !== 'failed';
  };
  return (
    <EmptyStateView>
      <RefreshView onRefresh={canPullDown ? refresh : undefined} className={className}>
        {head}
        {list.isEmpty && empty ? (
          empty
        ) : list.state === 'failed' && !list.items.length ? (
          <FailedNotice onRetry={failures.retry} />
        ) : (
          <>
            {list.items.map(row)}
            <Footer list={list} />
          </>
        )}
      </RefreshView>
    </EmptyStateView>
  );
});

const Footer = observer(function Footer<T>({ list }: { list: PagedListController<T> }) {
  const end = useRef<HTMLButtonElement>(null);
  const { state, items } = list;

  // Watched anew after each page: a short page can leave the footer in sight.
  useEffect(() => {
    if (state !== 'idle' || !end.current || items.length === 0) return;
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && void list.loadMore(), {
      // The scroller: a margin around the screen would not count inside of it.
      root: end.current.parentElement,
      rootMargin: '200px',
    });
    observer.observe(end.current);
    return () => observer.disconnect();
  }, [list, state, items]);

  return (
    <button
      ref={end}
      type="button"
      style={{ display: 'block', width: '100%' }}
      disabled={state !== 'failed'}
      onClick={failures.retry}
    >
      <ListFoot text={state === 'end' ? '暂无更多数据' : state === 'failed' && '加载失败，点击重试'} />
    </button>
  );
});
