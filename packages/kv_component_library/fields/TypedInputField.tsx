import { type ReactNode, useId } from 'react';
import { type InputType, inputTypes } from './inputTypes.ts';
import { PlateInput } from './PlateInput.tsx';
import { TextInput, type TextInputProps } from './TextInput.tsx';
import styles from './TypedInputField.module.css';

interface TypedInputFieldProps extends Omit<TextInputProps, 'type' | 'rule'> {
  /** Decides what the field accepts and which keyboard it opens. */
  kind: InputType;
  /** For secrets: whether the text is hidden. */
  obscure?: boolean;
  /** Parts it from the field below. */
  hasLine?: boolean;
  /** Stands behind the text: the button that sends a code, the eye of a password. */
  trailing?: ReactNode;
  /** What is wrong with the text. */
  error?: string;
}

/** A line of a form. */
export function TypedInputField(props: TypedInputFieldProps) {
  const { kind, obscure, hasLine, trailing, error, className = '', ...input } = props;
  const { rule, keyboard, ...defaults } = inputTypes[kind];
  const errorId = useId();
  const shared = {
    ...defaults,
    // Nor may a saved login or a code from a message be offered for a secret.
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
