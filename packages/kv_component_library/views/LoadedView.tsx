import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { failures } from '#kv_component_library/state/failures.ts';
import type { Loaded } from '#kv_component_library/state/Loaded.ts';
import { FailedNotice } from '#kv_ui/FailedNotice.tsx';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { EmptyStateView } from './EmptyStateView.tsx';

interface LoadedViewProps<T> {
  of: Pick<Loaded<T>, 'data' | 'state'>;
  children: (data: NonNullable<T>) => ReactNode;
}

/**
 * The part of a page that needs one answer: a spinner until it is there, a way to ask again when it could not be
 * had. What is there stays while it is asked for again.
 */
export const LoadedView = observer(function LoadedView<T>({ of, children }: LoadedViewProps<T>) {
  const { data, state } = of;
  const isMissing = data == null && (state === 'failed' || data === null);
  return (
    <EmptyStateView empty={isMissing && <FailedNotice onRetry={failures.retry} />}>
      {data == null ? <ListFoot /> : children(data)}
    </EmptyStateView>
  );
});
