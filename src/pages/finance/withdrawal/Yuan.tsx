import { PriceText } from '#kv_ui/PriceText.tsx';
import type { TextStyle } from '#kv_ui/textStyle.ts';

interface YuanProps {
  /** NaN if unknown. */
  amount: number;
  look?: TextStyle;
  symbol?: string;
}

/** An amount of money in a single style. */
export const Yuan = ({ amount, look = 'ink28', symbol = '¥' }: YuanProps) => (
  <PriceText symbol={symbol} amount={amount} textStyle={look} integerStyle={look} />
);
