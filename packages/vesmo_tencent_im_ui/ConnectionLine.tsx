import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { failures } from '#kv_component_library/state/failures.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import styles from './ConnectionLine.module.css';

/** ms in which a connection comes, or comes back with the user, as a rule: nobody need hear of it. */
const patience = 3000;

/** Says that nothing new arrives at the moment, or nothing is known at all. It comes back by itself; a tap is for who can't wait. */
export const ConnectionLine = observer(function ConnectionLine() {
  const { isOnline, isAvailable, list } = messaging;
  return !(isOnline && list.data) && <Line isAvailable={isAvailable} />;
});

function Line({ isAvailable }: { isAvailable: boolean }) {
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      setDue(false);
      clearTimeout(timer);
      timer = setTimeout(setDue, patience, true);
    };
    wait();
    document.addEventListener('visibilitychange', wait);
    return () => {
      clearTimeout(timer);
      document.removeEventListener('visibilitychange', wait);
    };
  }, []);
  return (
    isDue && (
      <button type="button" className={styles.line} disabled={!isAvailable} onClick={failures.retry}>
        消息服务未连接{isAvailable && '，点击重试'}
      </button>
    )
  );
}
