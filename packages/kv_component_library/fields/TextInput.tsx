import { type ComponentProps, useState } from 'react';
import type { InputRule } from './inputRules.ts';

export interface TextInputProps extends Omit<ComponentProps<'input'>, 'value' | 'onChange'> {
  /** Its name, for screen readers and for the hint. */
  label: string;
  hint?: string;
  value: string;
  onChange: (text: string) => void;
  /** What the field takes of each edit. */
  rule?: InputRule;
}

/**
 * The text box in all fields. Its rule never disturbs an input method: while Chinese is being composed the
 * box shows the letters typed so far, and `value` is already what the rule leaves of them.
 */
export function TextInput({ label, hint, value, onChange, rule, ...props }: TextInputProps) {
  const [composed, setComposed] = useState<{ text: string; value: string }>();

  function take(input: HTMLInputElement, isComposing: boolean): void {
    const edit = { text: input.value, cursor: input.selectionEnd ?? input.value.length };
    const taken = rule?.(edit, value) ?? edit;
    setComposed(isComposing ? { text: edit.text, value: taken.text } : undefined);
    if (!isComposing && taken.text !== edit.text) {
      // React would set the same text, but the cursor behind it.
      input.value = taken.text;
      input.setSelectionRange(taken.cursor, taken.cursor);
    }
    if (taken.text !== value) onChange(taken.text);
  }

  return (
    <input
      type="text"
      autoComplete="off"
      autoCapitalize="off"
      spellCheck={false}
      aria-label={label}
      placeholder={hint ?? `请输入${label}`}
      {...props}
      value={composed?.value === value ? composed.text : value}
      onChange={(event) => take(event.currentTarget, (event.nativeEvent as InputEvent).isComposing)}
      onCompositionEnd={(event) => {
        take(event.currentTarget, false);
        props.onCompositionEnd?.(event);
      }}
    />
  );
}
