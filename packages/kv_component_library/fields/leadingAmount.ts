import { type InputRule, refuse, withCursorAtEnd } from './inputRules.ts';

/** Keeps the amount of money at the beginning of the text, with at most two decimals. */
export const leadingAmount: InputRule = (edit, before) => {
  const { text, cursor } = edit;
  if (text === '.') return withCursorAtEnd('0.');
  // Leading zeros and a leading point are allowed: while the user replaces the first digit of 1000 or 1.50,
  // the field contains 000 or .50.
  const amount = /^(\d+\.?\d{0,2}|\.\d{1,2})?/.exec(text)?.[0] ?? '';
  // Only a typed digit may push digits out at the end. A point typed in the middle would delete everything
  // after it.
  const isDigit = /\d/.test(text.charAt(cursor - 1));
  if (amount !== text && (!amount || (cursor < text.length && !isDigit))) return refuse(edit, before);
  return { text: amount, cursor: Math.min(cursor, amount.length) };
};
