import { PasswordBoxes } from '#kv_ui/PasswordBoxes.tsx';
import { NumberKeypad } from './NumberKeypad.tsx';
import styles from './TradePasswordInput.module.css';

interface TradePasswordInputProps {
  value: string;
  onChange: (digits: string) => void;
  /** Called after the sixth digit. */
  onComplete: (digits: string) => void;
}

/** The trade password in a sheet: six boxes, and a keypad below them that is as wide as the sheet. */
export function TradePasswordInput({ value, onChange, onComplete }: TradePasswordInputProps) {
  function type(digit: string): void {
    if (value.length >= 6) return;
    const digits = value + digit;
    onChange(digits);
    if (digits.length === 6) onComplete(digits);
  }

  return (
    <>
      <div className={styles.boxes}>
        <PasswordBoxes look="trade" entered={value.length} />
      </div>
      <NumberKeypad onDigit={type} onDelete={() => onChange(value.slice(0, -1))} />
    </>
  );
}
