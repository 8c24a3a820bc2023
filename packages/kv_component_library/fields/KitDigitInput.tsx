import type { ReactNode } from 'react';
import { chainRules, digitsOnly, maxLength } from './inputRules.ts';
import styles from './KitDigitInput.module.css';
import { TextInput, type TextInputProps } from './TextInput.tsx';

interface KitDigitInputProps extends Omit<TextInputProps, 'rule'> {
  maxLength: number;
  /** Shown after the digits. */
  suffix?: ReactNode;
}

/** An underlined field for digits, used in dialogs. The "next" key of the keyboard goes to the next field. */
export function KitDigitInput({ maxLength: length, suffix, className = '', ...input }: KitDigitInputProps) {
  return (
    <div data-field className={`${styles.field} ${className}`}>
      <TextInput
        inputMode="numeric"
        enterKeyHint="next"
        {...input}
        rule={chainRules(maxLength(length), digitsOnly)}
      />
      {suffix}
    </div>
  );
}
