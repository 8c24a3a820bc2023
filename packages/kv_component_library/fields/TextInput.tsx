import type { ComponentProps, KeyboardEvent } from 'react';
import { isComposing } from './isComposing.ts';
import { type RuledText, useRuledText } from './useRuledText.ts';

export interface TextInputProps extends Omit<ComponentProps<'input'>, keyof RuledText>, RuledText {
  /** Name for screen readers, also used for the default placeholder. */
  label: string;
  hint?: string;
}

/** The text input in all fields. With `enterKeyHint="next"`, the Enter key goes to the next field. */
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

/** Focuses the next field of the page or dialog. After the last one, closes the keyboard. */
function leadOn(event: KeyboardEvent<HTMLInputElement>): void {
  if (event.key !== 'Enter' || isComposing(event.nativeEvent)) return;
  event.preventDefault();
  const field = event.currentTarget;
  const fields = field.closest('[data-route]')?.querySelectorAll<HTMLInputElement>('input:enabled') ?? [];
  [...fields][[...fields].indexOf(field) + 1]?.focus();
  // The next field can't take the focus if it is hidden, for example in another step of the form.
  if (document.activeElement === field) field.blur();
}
