import type { ReactNode } from 'react';
import arrow from '#assets/images/home/price_down.webp';
import styles from './Trend.module.css';

interface TrendProps {
  change: number | null | undefined;
  /** The amount of the change without its sign. */
  children?: ReactNode;
}

/** Shows a change with an arrow. Red means up and green means down, as usual in China. */
export function Trend({ change, children }: TrendProps) {
  if (!change) return <span className={styles.trend}>--</span>;
  const isUp = change > 0;
  return (
    <span className={`${styles.trend} ${isUp ? styles.up : ''}`}>
      <i role="img" aria-label={isUp ? '上涨' : '下降'} style={{ WebkitMaskImage: `url("${arrow}")` }} />
      {children}
    </span>
  );
}
