import { type ChangeEvent, type CompositionEvent, useState } from 'react';
import type { InputRule } from './inputRules.ts';

export interface RuledText {
  value: string;
  onChange: (text: string) => void;
  /** What the field takes of each edit. */
  rule?: InputRule;
}

type TextBox = HTMLInputElement | HTMLTextAreaElement;

/**
 * What a text box needs to obey a rule that never disturbs an input method: while Chinese is being composed the
 * box shows the letters typed so far, and `value` is already what the rule leaves of them.
 */
export function useRuledText({ value, onChange, rule }: RuledText) {
  const [composed, setComposed] = useState<{ text: string; value: string }>();

  function take(box: TextBox, isComposing: boolean): void {
    const edit = { text: box.value, cursor: box.selectionEnd ?? box.value.length };
    const taken = rule?.(edit, value) ?? edit;
    setComposed(isComposing ? { text: edit.text, value: taken.text } : undefined);
    if (!isComposing && taken.text !== edit.text) {
      // React would set the same text, but the cursor behind it.
      box.value = taken.text;
      box.setSelectionRange(taken.cursor, taken.cursor);
    }
    if (taken.text !== value) onChange(taken.text);
  }

  return {
    value: composed?.value === value ? composed.text : value,
    onChange: (event: ChangeEvent<TextBox>) =>
      take(event.currentTarget, (event.nativeEvent as InputEvent).isComposing),
    onCompositionEnd: (event: CompositionEvent<TextBox>) => take(event.currentTarget, false),
  };
}
