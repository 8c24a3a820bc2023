/** Text and cursor position of a field after a keystroke or a paste. */
interface Edit {
  text: string;
  cursor: number;
}

/** Returns what the field should contain instead. `before` is its text before the edit. */
export type InputRule = (edit: Edit, before: string) => Edit;

/** Combines rules. Each one gets the result of the previous one. */
export const chainRules =
  (...rules: InputRule[]): InputRule =>
  (edit, before) =>
    rules.reduce((left, rule) => rule(left, before), edit);

/**
 * Rejects the edit. The cursor also stays where it was: the text after it is the same before and after an
 * edit.
 */
export const refuse: InputRule = ({ text, cursor }, before) => ({
  text: before,
  cursor: Math.min(Math.max(before.length - (text.length - cursor), 0), before.length),
});

export const withCursorAtEnd = (text: string): Edit => ({ text, cursor: text.length });

/** Removes all characters that match. The pattern must be global and match single characters. */
export const removeCharacters =
  (characters: RegExp): InputRule =>
  ({ text, cursor }) => ({
    text: text.replace(characters, ''),
    cursor: text.slice(0, cursor).replace(characters, '').length,
  });

/** Converts full-width characters ("１３８"), which Chinese keyboards can type, to normal ones. */
export const halfWidth: InputRule = ({ text, cursor }) => ({
  text: text.replace(/[\uff01-\uff5e]/g, (letter) => String.fromCharCode(letter.charCodeAt(0) - 0xfee0)),
  cursor,
});

export const digitsOnly = chainRules(halfWidth, removeCharacters(/\D/g));

/**
 * Limits the length of the text. If typed or pasted text is too long, its end is cut off, and the text after
 * the cursor stays. Text that was too long from the start stays until the user shortens it.
 */
export const maxLength =
  (length: number): InputRule =>
  ({ text, cursor }, before) => {
    if (text.length <= length || text.length < before.length) return { text, cursor };
    const behind = text.slice(cursor);
    const unchanged = before.slice(0, Math.max(before.length - behind.length, 0));
    let start = 0;
    while (start < cursor && start < unchanged.length && text[start] === unchanged[start]) start++;
    // Don't cut an emoji in half.
    const taken = text.slice(0, Math.max(length - behind.length, start)).replace(/[\ud800-\udbff]$/, '');
    return { text: taken + behind, cursor: taken.length };
  };
