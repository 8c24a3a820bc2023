/** What a field would hold after a keystroke or a paste, and where its cursor would stand. */
interface Edit {
  text: string;
  cursor: number;
}

/** Answers what the field shall take instead; `before` is the text that it held. */
export type InputRule = (edit: Edit, before: string) => Edit;

/** Each rule works on what the one before it has left. */
export const chainRules =
  (...rules: InputRule[]): InputRule =>
  (edit, before) =>
    rules.reduce((left, rule) => rule(left, before), edit);

/** The text stays, and so does the cursor: what stands behind it is the same before and after an edit. */
export const refuse: InputRule = ({ text, cursor }, before) => ({
  text: before,
  cursor: Math.min(Math.max(before.length - (text.length - cursor), 0), before.length),
});

export const withCursorAtEnd = (text: string): Edit => ({ text, cursor: text.length });

/** Takes out what matches; the pattern matches single characters and is global. */
export const removeCharacters =
  (characters: RegExp): InputRule =>
  ({ text, cursor }) => ({
    text: text.replace(characters, ''),
    cursor: text.slice(0, cursor).replace(characters, '').length,
  });

/** Chinese keyboards can type digits and letters as wide as Chinese: "１３８". */
export const halfWidth: InputRule = ({ text, cursor }) => ({
  text: text.replace(/[\uff01-\uff5e]/g, (letter) => String.fromCharCode(letter.charCodeAt(0) - 0xfee0)),
  cursor,
});

export const digitsOnly = chainRules(halfWidth, removeCharacters(/\D/g));

/**
 * Of what is typed or pasted, takes as much as there is room for: what stands behind it stays. What was too long from
 * the beginning is for the user to shorten.
 */
export const maxLength =
  (length: number): InputRule =>
  ({ text, cursor }, before) => {
    if (text.length <= length || text.length < before.length) return { text, cursor };
    const behind = text.slice(cursor);
    const unchanged = before.slice(0, Math.max(before.length - behind.length, 0));
    let start = 0;
    while (start < cursor && start < unchanged.length && text[start] === unchanged[start]) start++;
    // Half an emoji is no letter.
    const taken = text.slice(0, Math.max(length - behind.length, start)).replace(/[\ud800-\udbff]$/, '');
    return { text: taken + behind, cursor: taken.length };
  };
