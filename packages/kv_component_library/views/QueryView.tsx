import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import nothing from '#assets/images/other/no_content.webp';
import { failures } from '#kv_component_library/state/failures.ts';
import type { Query } from '#kv_component_library/state/Query.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { FailedNotice } from '#kv_ui/FailedNotice.tsx';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { EmptyStateView } from './EmptyStateView.tsx';

interface QueryViewProps<T> {
  of: Pick<Query<T>, 'data' | 'state'>;
  /** Text for null or an empty list. */
  none?: string;
  children: (data: NonNullable<T>) => ReactNode;
}

/**
 * Shows the data of a query, or a spinner while it loads, or a retry button if that failed. Loaded data stays
 * visible during a refetch and without a network.
 */
export const QueryView = observer(function QueryView<T>({ of, none, children }: QueryViewProps<T>) {
  const { data, state } = of;
  const isEmpty = none && Array.isArray(data) && data.length === 0;
  if (data === null || isEmpty) return <EmptyNotice picture={nothing} text={none ?? '暂无数据'} />;
  if (data !== undefined) return children(data);
  return (
    <EmptyStateView>
      {state === 'failed' ? <FailedNotice onRetry={failures.retry} /> : <ListFoot />}
    </EmptyStateView>
  );
});
