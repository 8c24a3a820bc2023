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
  /** Stands above the items and scrolls with them. */
  head?: ReactNode;
  /** Stands in place of a list that has no items, as a rule an `EmptyNotice`. */
  empty?: ReactNode;
  /** Stands below the last item. */
  endText?: string;
  /** Loads what belongs to the list anew together with it. */
  onPullDown?: () => void;
  /** Off where the list can't be pulled down, as in a sheet that is itself drawn down. */
  canPullDown?: boolean;
  /** Grey ground for white cards. */
  hasCards?: boolean;
  className?: string;
}

/** A list that loads its next page when its end comes into sight and starts anew when pulled down. */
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
