import { observer } from 'mobx-react-lite';
import { failures } from '#kv_component_library/state/failures.ts';
import type { Query } from '#kv_component_library/state/Query.ts';
import styles from './RetryLine.module.css';

interface RetryLineProps {
  of: readonly (Pick<Query<unknown>, 'data' | 'state'> & { isStale?: boolean })[];
}

/** For what shows answers among other things: a way to ask again while one of them could not be had. */
export const RetryLine = observer(function RetryLine({ of }: RetryLineProps) {
  const isMissing = of.some(
    ({ data, isStale, state }) => state === 'failed' && (isStale || data === undefined),
  );
  return (
    isMissing && (
      <button type="button" className={styles.line} onClick={failures.retry}>
        加载失败，点击重试
      </button>
    )
  );
});
