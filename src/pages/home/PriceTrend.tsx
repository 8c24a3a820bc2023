import { twoDecimals } from '#common/format/amounts.ts';
import { Trend } from '#kv_ui/Trend.tsx';

/** How a listing price has changed, in percent. */
export const PriceTrend = ({ rate }: { rate: number | null | undefined }) => (
  <Trend change={rate}>{twoDecimals(Math.abs(rate ?? 0))}%</Trend>
);
