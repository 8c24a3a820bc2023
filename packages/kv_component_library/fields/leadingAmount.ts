import { type InputRule, refuse } from './inputRules.ts';

/** The amount of money with which a text begins; decimals beyond the second go. */
export const leadingAmount: InputRule = (edit, before) => {
  // Zeros in front stay, and so does a point: who corrects the first digit of 1000 or 1.50 has 000 or .50 for a moment.
  const amount = /^(\d+\.?\d{0,2}|\.\d{1,2})/.exec(edit.text.replace(/^\.$/, '0.'))?.[0];
  if (!amount) return edit.text ? refuse(edit, before) : edit;
  return amount === edit.text ? edit : { text: amount, cursor: amount.length };
};
