import { moneyText } from './moneyText.ts';
import { type TextStyle, textStyle } from './textStyle.ts';

interface PriceTextProps {
  amount: number;
  symbol?: string;
  /** Text after the amount, such as "/L". */
  suffix?: string;
  textStyle?: TextStyle;
  /** Style of the part before the decimals, which is emphasised. */
  integerStyle?: TextStyle;
}

/** Shows an amount of money with two decimals and thousands separators: "￥1,234.50/L". */
export function PriceText(props: PriceTextProps) {
  const { amount, symbol = '￥', suffix, integerStyle = 'orange32Semibold' } = props;
  const text = moneyText(amount);
  return (
    <span style={textStyle(props.textStyle ?? 'orange28Semibold')}>
      {symbol}
      <span style={textStyle(integerStyle)}>{text.slice(0, -2)}</span>
      {text.slice(-2)}
      {suffix}
    </span>
  );
}
