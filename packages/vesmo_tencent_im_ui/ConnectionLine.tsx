import { observable, reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { failures } from '#kv_component_library/state/failures.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { watchAppState } from '#native/appState.ts';
import styles from './ConnectionLine.module.css';

/** ms in which a connection comes, or comes back with the user, as a rule: nobody need hear of it. */
const delayMs = 3000;

/** There has been none for longer than that, on whatever page the user was meanwhile. */
const isMissed = observable.box(false);
let waiting: ReturnType<typeof setTimeout>;

const isConnected = () => messaging.isOnline && messaging.list.data !== undefined;

function wait(): void {
  clearTimeout(waiting);
  isMissed.set(false);
  if (!isConnected()) waiting = setTimeout(() => isMissed.set(true), delayMs);
}
reaction(isConnected, wait, { fireImmediately: true });
watchAppState(wait);

/** Says that nothing new arrives at the moment, or nothing is known at all. It comes back by itself; a tap is for who can't wait. */
export const ConnectionLine = observer(function ConnectionLine() {
  const { isAvailable } = messaging;
  return (
    isMissed.get() && (
      <button type="button" className={styles.line} disabled={!isAvailable} onClick={failures.retry}>
        消息服务未连接{isAvailable && '，点击重试'}
      </button>
    )
  );
});
