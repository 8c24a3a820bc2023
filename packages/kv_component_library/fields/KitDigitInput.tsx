import type { ReactNode } from 'react';
import { chainRules, digitsOnly, maxLength } from './inputRules.ts';
import styles from './KitDigitInput.module.css';
import { TextInput, type TextInputProps } from './TextInput.tsx';

interface KitDigitInputProps extends Omit<TextInputProps, 'rule'> {
  maxLength: number;
  /** Stands behind the digits. */
  suffix?: ReactNode;
}

/** Digits on a line of their own, in dialogs; the keyboard leads on to the next field. */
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
