import type { ComponentProps, KeyboardEvent } from 'react';
import { isComposing } from './isComposing.ts';
import { type RuledText, useRuledText } from './useRuledText.ts';

export interface TextInputProps extends Omit<ComponentProps<'input'>, keyof RuledText>, RuledText {
  /** Its name, for screen readers and for the hint. */
  label: string;
  hint?: string;
}

/** The text box in all fields. With `enterKeyHint="next"` the keyboard leads on to the next one. */
export function TextInput({
  label,
  hint,
  value,
  onChange,
  rule,
  waitsForComposition,
  ...props
}: TextInputProps) {
  const box = useRuledText({ value, onChange, rule, waitsForComposition });
  return (
    <input
      type="text"
      autoComplete="off"
      autoCapitalize="off"
      spellCheck="false"
      aria-label={label}
      placeholder={hint ?? `请输入${label}`}
      onKeyDown={props.enterKeyHint === 'next' ? leadOn : undefined}
      {...props}
      {...box}
      onCompositionEnd={(event) => {
        box.onCompositionEnd(event);
        props.onCompositionEnd?.(event);
      }}
    />
  );
}

/** After the last field of the page or dialog the keyboard closes. */
function leadOn(event: KeyboardEvent<HTMLInputElement>): void {
  if (event.key !== 'Enter' || isComposing(event.nativeEvent)) return;
  event.preventDefault();
  const field = event.currentTarget;
  const fields = field.closest('[data-route]')?.querySelectorAll<HTMLInputElement>('input:enabled') ?? [];
  [...fields][[...fields].indexOf(field) + 1]?.focus();
  // A hidden field, as in another step of a form, takes no focus.
  if (document.activeElement === field) field.blur();
}
