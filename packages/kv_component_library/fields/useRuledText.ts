import { type ChangeEvent, type CompositionEvent, useState } from 'react';
import type { InputRule } from './inputRules.ts';

export interface RuledText {
  value: string;
  onChange: (text: string) => void;
  /** Corrects each edit. */
  rule?: InputRule;
  /** If true, `onChange` isn't called while an input method composes a word. Used for searches. */
  waitsForComposition?: boolean;
}

/**
 * Matches text that an input method is composing from letters; a part may already be converted to Chinese.
 * Some keyboards also compose licence plates, which contain digits and don't match.
 */
const spelledLetters = /^\D*[a-z]\D*$/;

type TextBox = HTMLInputElement | HTMLTextAreaElement;

/**
 * Returns the props for a text field that follows an input rule without disturbing input methods. During
 * composition, the field shows the letters as typed, while `value` already contains the corrected text.
 */
export function useRuledText({ value, onChange, rule, waitsForComposition = false }: RuledText) {
  const [composed, setComposed] = useState<{ text: string; value: string }>();

  function handleInput(box: TextBox, input?: InputEvent): void {
    const isComposing = !!input?.isComposing;
    const isSpelling = isComposing && spelledLetters.test(input.data ?? '');
    const edit = { text: box.value, cursor: box.selectionEnd ?? box.value.length };
    const ruled = rule?.(edit, value) ?? edit;
    const newValue = waitsForComposition && isSpelling ? value : ruled.text;
    setComposed(isComposing ? { text: edit.text, value: newValue } : undefined);
    const isCorrected = ruled.text !== edit.text;
    if (isCorrected && !isComposing) {
      // Set the text directly. If the component rendered it, the cursor would move to the end, and a rejected
      // edit wouldn't cause a render at all.
      box.value = ruled.text;
      box.setSelectionRange(ruled.cursor, ruled.cursor);
    }
    if (newValue !== value) onChange(newValue);
  }

  return {
    value: composed?.value === value ? composed.text : value,
    onChange: (event: ChangeEvent<TextBox>) =>
      handleInput(event.currentTarget, event.nativeEvent as InputEvent),
    onCompositionEnd: (event: CompositionEvent<TextBox>) => handleInput(event.currentTarget),
  };
}
