import type { ComponentProps } from 'react';
import { type RuledText, useRuledText } from './useRuledText.ts';

export interface TextInputProps extends Omit<ComponentProps<'input'>, keyof RuledText>, RuledText {
  /** Its name, for screen readers and for the hint. */
  label: string;
  hint?: string;
}

/** The text box in all fields. */
export function TextInput({ label, hint, value, onChange, rule, tellsWords, ...props }: TextInputProps) {
  const box = useRuledText({ value, onChange, rule, tellsWords });
  return (
    <input
      type="text"
      autoComplete="off"
      autoCapitalize="off"
      spellCheck="false"
      aria-label={label}
      placeholder={hint ?? `请输入${label}`}
      {...props}
      {...box}
      onCompositionEnd={(event) => {
        box.onCompositionEnd(event);
        props.onCompositionEnd?.(event);
      }}
    />
  );
}
