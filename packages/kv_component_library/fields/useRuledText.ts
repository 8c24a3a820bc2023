import { type ChangeEvent, type CompositionEvent, useState } from 'react';
import type { InputRule } from './inputRules.ts';

export interface RuledText {
  value: string;
  onChange: (text: string) => void;
  /** What the field takes of each edit. */
  rule?: InputRule;
  /** For searches: a word that is still being spelt isn't told. */
  waitsForComposition?: boolean;
}

/**
 * What an input method for Chinese holds while a word is spelt, part of it perhaps chosen already. Some keyboards
 * compose plates too: those have digits.
 */
const spelledLetters = /^\D*[a-z]\D*$/;

type TextBox = HTMLInputElement | HTMLTextAreaElement;

/**
 * What a text box needs to obey a rule that never disturbs an input method: while Chinese is being composed the
 * box shows the letters typed so far, and `value` is already what the rule leaves of them.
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
      // Drawn anew, the cursor would stand behind the text; and what is refused draws nothing.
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
