import { observer } from 'mobx-react-lite';
import { failures } from '#kv_component_library/state/failures.ts';
import type { Query } from '#kv_component_library/state/Query.ts';
import styles from './RetryLine.module.css';

interface RetryLineProps {
  of: readonly (Pick<Query<unknown>, 'data' | 'state'> & { isStale?: boolean })[];
}

/**
 * A retry button, shown while one of the queries has failed. For pages that show the data of queries among
 * other things.
 */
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
