import { type ReactNode, useId } from 'react';
import { type InputType, inputTypes } from './inputTypes.ts';
import { PlateInput } from './PlateInput.tsx';
import { TextInput, type TextInputProps } from './TextInput.tsx';
import styles from './TypedInputField.module.css';

interface TypedInputFieldProps extends Omit<TextInputProps, 'type' | 'rule'> {
  /** Defines which characters the field accepts and which keyboard it opens. */
  kind: InputType;
  /**
   * Whether the text is hidden. Only for secrets: any value, even `false`, prevents autofill of saved logins.
   */
  obscure?: boolean;
  /** Whether there is a line below the field. */
  hasLine?: boolean;
  /** Shown after the text, such as a button that sends a code, or the eye icon of a password. */
  trailing?: ReactNode;
  /** Error message for the current text. */
  error?: string;
}

/** A form row with a text field of one of the `inputTypes`. */
export function TypedInputField(props: TypedInputFieldProps) {
  const { kind, obscure, hasLine, trailing, error, className = '', ...input } = props;
  const { rule, keyboard, ...defaults } = inputTypes[kind];
  const errorId = useId();
  const shared = {
    ...defaults,
    // Prevents the browser from offering a saved login or an SMS code for a secret.
    ...(obscure !== undefined && { autoComplete: 'new-password' }),
    ...input,
    rule,
    'aria-invalid': error ? true : undefined,
    'aria-describedby': error ? errorId : undefined,
  };
  return (
    <div data-field className={`${styles.field} ${error ? styles.wrong : ''} ${className}`}>
      <div className={`${styles.row} ${hasLine ? styles.lined : ''}`}>
        {keyboard === 'plate' ? (
          <PlateInput {...shared} />
        ) : (
          <TextInput {...shared} type={obscure ? 'password' : 'text'} inputMode={keyboard} />
        )}
        {trailing}
      </div>
      {error && (
        <p id={errorId} role="alert">
          {error}
        </p>
      )}
    </div>
  );
}
