import { PriceText } from '#kv_ui/PriceText.tsx';
import type { TextStyle } from '#kv_ui/textStyle.ts';

interface YuanProps {
  /** NaN while it isn't known. */
  amount: number;
  look?: TextStyle;
  symbol?: string;
}

/** An amount in one style throughout. */
export const Yuan = ({ amount, look = 'ink28', symbol = '¥' }: YuanProps) => (
  <PriceText symbol={symbol} amount={amount} textStyle={look} integerStyle={look} />
);
