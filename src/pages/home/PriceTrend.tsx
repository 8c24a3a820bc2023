import { twoDecimals } from '#common/format/amounts.ts';
import { Trend } from '#kv_ui/Trend.tsx';

/** Shows the change of a listing price in percent. */
export const PriceTrend = ({ rate }: { rate: number | null | undefined }) => (
  <Trend change={rate}>{twoDecimals(Math.abs(rate ?? 0))}%</Trend>
);
