/** What a field would hold after a keystroke or a paste, and where its cursor would stand. */
interface Edit {
  text: string;
  cursor: number;
}

/** Answers what the field shall take instead; `before` is the text that it held. */
export type InputRule = (edit: Edit, before: string) => Edit;

/** Each rule works on what the one before it has left. */
export const inOrder =
  (...rules: InputRule[]): InputRule =>
  (edit, before) =>
    rules.reduce((left, rule) => rule(left, before), edit);

/** The text stays, and so does the cursor: what stands behind it is the same before and after an edit. */
export const refuse: InputRule = ({ text, cursor }, before) => ({
  text: before,
  cursor: Math.min(Math.max(before.length - (text.length - cursor), 0), before.length),
});

export const atEnd = (text: string): Edit => ({ text, cursor: text.length });

/** Takes out what matches; the pattern matches single characters and is global. */
export const drop =
  (characters: RegExp): InputRule =>
  ({ text, cursor }) => ({
    text: text.replace(characters, ''),
    cursor: text.slice(0, cursor).replace(characters, '').length,
  });

export const digitsOnly = drop(/\D/g);

/**
 * Cuts what is too long. A full field takes nothing more, or typing in its middle would cost its end. What was too
 * long from the beginning is for the user to shorten.
 */
export const maxLength =
  (length: number): InputRule =>
  (edit, before) => {
    if (edit.text.length <= length || edit.text.length < before.length) return edit;
    const refused = refuse(edit, before);
    const isInsertion = edit.text.slice(0, refused.cursor) + edit.text.slice(edit.cursor) === before;
    if (isInsertion && before.length >= length) return refused;
    return { text: edit.text.slice(0, length), cursor: Math.min(edit.cursor, length) };
  };
