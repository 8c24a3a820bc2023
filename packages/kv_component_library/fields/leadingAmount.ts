import { type InputRule, refuse, withCursorAtEnd } from './inputRules.ts';

/** The amount of money with which a text begins; decimals beyond the second go. */
export const leadingAmount: InputRule = (edit, before) => {
  const { text, cursor } = edit;
  if (text === '.') return withCursorAtEnd('0.');
  // Zeros in front stay, and so does a point: who corrects the first digit of 1000 or 1.50 has 000 or .50 for a moment.
  const amount = /^(\d+\.?\d{0,2}|\.\d{1,2})?/.exec(text)?.[0] ?? '';
  // Only a digit may push others out: a point in the middle would cost all that stands behind it.
  const isDigit = /\d/.test(text.charAt(cursor - 1));
  if (amount !== text && (!amount || (cursor < text.length && !isDigit))) return refuse(edit, before);
  return { text: amount, cursor: Math.min(cursor, amount.length) };
};
