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
  /** Says that the service knows of nothing there; also in place of an empty list. */
  none?: string;
  children: (data: NonNullable<T>) => ReactNode;
}

/**
 * The part of a page that needs one answer: a spinner until it is there, a way to ask again when it could not be
 * had. What is there stays while it is asked for again, and without a network.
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
