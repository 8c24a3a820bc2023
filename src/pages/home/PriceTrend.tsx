import arrow from '#assets/images/home/price_down.webp';
import { money } from '#common/format/amounts.ts';
import styles from './PriceTrend.module.css';

/** How a listing price has changed, in percent. */
export function PriceTrend({ rate }: { rate: number | null | undefined }) {
  if (!rate) return <span className={styles.trend}>--</span>;
  const isUp = rate > 0;
  return (
    <span className={`${styles.trend} ${isUp ? styles.up : ''}`}>
      <i role="img" aria-label={isUp ? '上涨' : '下降'} style={{ WebkitMaskImage: `url("${arrow}")` }} />
      {money(Math.abs(rate))}%
    </span>
  );
}
