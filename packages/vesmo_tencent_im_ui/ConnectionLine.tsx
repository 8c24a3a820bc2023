import { observer } from 'mobx-react-lite';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import styles from './ConnectionLine.module.css';

/** Says that nothing new arrives at the moment; it comes back by itself. */
export const ConnectionLine = observer(function ConnectionLine() {
  return !messaging.isOnline && <p className={styles.line}>消息服务未连接</p>;
});
