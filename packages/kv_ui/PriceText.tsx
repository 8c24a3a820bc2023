import { type TextStyle, textStyle } from './textStyle.ts';

interface PriceTextProps {
  amount: number;
  symbol?: string;
  /** Such as "/L". */
  suffix?: string;
  textStyle?: TextStyle;
  /** The whole yuan, which catch the eye. */
  integerStyle?: TextStyle;
}

/** Made at its first use: a slow phone takes long for it. */
let format: Intl.NumberFormat | undefined;

/** Money with two decimals and its thousands apart: "￥1,234.50/L". */
export function PriceText(props: PriceTextProps) {
  const { amount, symbol = '￥', suffix, integerStyle = 'orange32Semibold' } = props;
  format ??= new Intl.NumberFormat('zh-CN', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
  const text = Number.isNaN(amount) ? '--' : format.format(amount);
  return (
    <span style={textStyle(props.textStyle ?? 'orange28Semibold')}>
      {symbol}
      <span style={textStyle(integerStyle)}>{text.slice(0, -2)}</span>
      {text.slice(-2)}
      {suffix}
    </span>
  );
}
