import type { ReactNode } from 'react';
import arrow from '#assets/images/home/price_down.webp';
import { money } from '#common/format/amounts.ts';
import styles from './PriceTrend.module.css';

/** How a listing price has changed, in percent. */
export const PriceTrend = ({ rate }: { rate: number | null | undefined }) => (
  <Trend change={rate}>{money(Math.abs(rate ?? 0))}%</Trend>
);

interface TrendProps {
  change: number | null | undefined;
  /** How large it is, without its sign. */
  children: ReactNode;
}

/** Up is red and down is green, as on every price board here. */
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
