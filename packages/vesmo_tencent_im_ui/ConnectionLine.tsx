import { observer } from 'mobx-react-lite';
import { failures } from '#kv_component_library/state/failures.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import styles from './ConnectionLine.module.css';

/** Says that nothing new arrives at the moment, or nothing is known at all. It comes back by itself; a tap is for who can't wait. */
export const ConnectionLine = observer(function ConnectionLine() {
  const { isOnline, isAvailable, list } = messaging;
  return (
    !(isOnline && list.data) && (
      <button type="button" className={styles.line} disabled={!isAvailable} onClick={failures.retry}>
        消息服务未连接{isAvailable && '，点击重试'}
      </button>
    )
  );
});
