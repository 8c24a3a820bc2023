import { atEnd, type InputRule, refuse } from './inputRules.ts';

/** The amount of money with which a text begins; decimals beyond the second go. */
export const leadingAmount: InputRule = (edit, before) => {
  const text = edit.text.replace(/^\.$/, '0.');
  // Zeros in front stay, and so does a point: who corrects the first digit of 1000 or 1.50 has 000 or .50 for a moment.
  const amount = /^(\d+\.?\d{0,2}|\.\d{1,2})?/.exec(text)?.[0] ?? '';
  if (amount === edit.text) return edit;
  // What stands behind the cursor was there before: cut, it would leave quite another amount.
  if (!amount || (amount !== text && edit.cursor < edit.text.length)) return refuse(edit, before);
  return atEnd(amount);
};
