import { observable, reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { failures } from '#kv_component_library/state/failures.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { watchAppState } from '#native/appState.ts';
import styles from './ConnectionLine.module.css';

/**
 * Time in ms in which the connection is usually established after the start or a return to the app. Shorter
 * interruptions aren't shown.
 */
const delayMs = 3000;

/** Whether the connection has been missing for longer than `delayMs`, on any page. */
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

/**
 * Shown while new messages can't arrive or the conversations couldn't be loaded. The app reconnects
 * automatically; a tap retries at once.
 */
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
