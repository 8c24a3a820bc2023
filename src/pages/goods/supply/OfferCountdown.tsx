import { CountdownTimer } from '#kv_component_library/countdown/CountdownTimer.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './OfferCountdown.module.css';

interface OfferCountdownProps {
  /** Seconds left when the countdown starts. */
  seconds: number;
  onEnd: () => void;
}

/** Shows how long a reduced price is valid. */
export const OfferCountdown = ({ seconds, onEnd }: OfferCountdownProps) => (
  <p className={styles.countdown} style={textStyle('brick26Regular')}>
    距结束
    <CountdownTimer seconds={seconds} onEnd={onEnd}>
      {(left) =>
        [
          [Math.floor(left / 86_400), '天'],
          [Math.floor(left / 3600) % 24, '时'],
          [Math.floor(left / 60) % 60, '分'],
          [left % 60, '秒'],
        ].map(([count, unit]) => (
          <span key={unit}>
            <b>{String(count).padStart(2, '0')}</b>
            {unit}
          </span>
        ))
      }
    </CountdownTimer>
  </p>
);
