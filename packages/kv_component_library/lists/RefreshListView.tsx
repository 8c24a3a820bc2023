import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { failures } from '#kv_component_library/state/failures.ts';
import type { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { EmptyStateView } from '#kv_component_library/views/EmptyStateView.tsx';
import { FailedNotice } from '#kv_ui/FailedNotice.tsx';
import { ListEnd } from './ListEnd.tsx';
import styles from './RefreshListView.module.css';
import { RefreshView } from './RefreshView.tsx';

interface RefreshListViewProps<T> {
  list: PagedListController<T>;
  row: (item: T, index: number) => ReactNode;
  /** Shown above the items and scrolled with them. */
  head?: ReactNode;
  /** Shown instead of an empty list, usually an `EmptyNotice`. */
  empty?: ReactNode;
  /** Shown below the last item. */
  endText?: string;
  /** Reloads data that is shown together with the list. */
  onPullDown?: () => void;
  /**
   * Set to false if pulling down means something else, for example in a sheet that closes by swiping down.
   */
  canPullDown?: boolean;
  /** Shows a grey background for white cards. */
  hasCards?: boolean;
  className?: string;
}

/** A list that loads its next page when the user scrolls to the end, and reloads when it is pulled down. */
export const RefreshListView = observer(function RefreshListView<T>(props: RefreshListViewProps<T>) {
  const { list, row, head, empty, endText = '暂无更多数据' } = props;
  const { onPullDown, canPullDown = true, hasCards, className = '' } = props;
  const refresh = async () => {
    onPullDown?.();
    await list.reload();
    return list.state !== 'failed';
  };
  return (
    <EmptyStateView>
      <RefreshView
        key={list.scrollResets}
        onRefresh={canPullDown ? refresh : undefined}
        className={`${hasCards ? styles.cards : ''} ${className}`}
      >
        {head}
        {list.isEmpty && empty ? (
          empty
        ) : list.state === 'failed' && !list.items.length ? (
          <FailedNotice onRetry={failures.retry} />
        ) : (
          <>
            {list.items.map(row)}
            <ListEnd list={list} text={endText} />
          </>
        )}
      </RefreshView>
    </EmptyStateView>
  );
});
