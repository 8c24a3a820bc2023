import { useRef } from 'react';
import { PasswordBoxes } from '#kv_ui/PasswordBoxes.tsx';
import styles from './AuthPayPasswordInput.module.css';
import { chainRules, digitsOnly, maxLength } from './inputRules.ts';
import { TextInput } from './TextInput.tsx';

const sixDigits = chainRules(digitsOnly, maxLength(6));

const goToEnd = ({ currentTarget: box }: { currentTarget: HTMLInputElement }) =>
  box.setSelectionRange(box.value.length, box.value.length);

interface AuthPayPasswordInputProps {
  value: string;
  onChange: (digits: string) => void;
  disabled?: boolean;
}

/**
 * The trade password on a page: six boxes, filled with the phone's keyboard, which closes after the sixth
 * digit.
 */
export function AuthPayPasswordInput({ value, onChange, disabled = false }: AuthPayPasswordInputProps) {
  const input = useRef<HTMLInputElement>(null);

  return (
    <div data-field className={styles.field}>
      <PasswordBoxes look={disabled ? 'payOff' : 'pay'} entered={value.length} />
      <TextInput
        ref={input}
        data-autofocus={value.length < 6 || undefined}
        label="交易密码"
        hint=""
        type="password"
        inputMode="numeric"
        // With "off", the browser could fill in the login password.
        autoComplete="new-password"
        disabled={disabled}
        rule={sixDigits}
        value={value}
        onChange={(digits) => {
          onChange(digits);
          if (digits.length === 6) input.current?.blur();
        }}
        // A tap on a box or an arrow key may have put the invisible cursor between two digits.
        onClick={goToEnd}
        onKeyUp={goToEnd}
      />
    </div>
  );
}
