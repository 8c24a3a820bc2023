import {
  chainRules,
  halfWidth,
  type InputRule,
  refuse,
  removeCharacters,
  withCursorAtEnd,
} from './inputRules.ts';
import { leadingAmount } from './leadingAmount.ts';

/**
 * Converts "。" to ".", because Chinese keyboards type it for a decimal point. Commas aren't converted,
 * because they separate thousands.
 */
export const decimalPoint: InputRule = chainRules(halfWidth, ({ text, cursor }) => ({
  text: text.includes('.') ? text : text.replace('。', '.'),
  cursor,
}));

export const amountCharacters: InputRule = chainRules(decimalPoint, removeCharacters(/[^0-9.]/g));

/**
 * Deletions may leave an incomplete number: while the user replaces the first digit of 10 or 1.50, the field
 * contains 0 or .50.
 */
const isShorter = (text: string, before: string): boolean => text.length < before.length;

/** Amounts up to 99.99. */
export const decimalInputRule: InputRule = (edit, before) => {
  const amount = isShorter(edit.text, before) ? /^\d{0,2}(\.\d{0,2})?$/ : /^((0|[1-9]\d?)(\.\d{0,2})?)?$/;
  return amount.test(edit.text) ? edit : refuse(edit, before);
};

/**
 * Amounts of money: any number with at most two decimals. The minus of a pasted number is removed, and "."
 * becomes "0.".
 */
export const numberInputFormatter: InputRule = (edit, before) => {
  const unsigned = /^-(?=.*\d)(\d*\.?\d*)$/.exec(edit.text)?.[1];
  const entered = unsigned === undefined ? edit : withCursorAtEnd(shortest(unsigned));
  const taken = leadingAmount(entered, before);
  return taken.text.length < entered.text.length ? refuse(edit, before) : taken;
};

/** Whole numbers from 1 to 9999. While the user deletes digits, 0 is allowed. */
export const positiveIntegerFormatter: InputRule = (edit, before) =>
  /^\d{0,4}$/.test(edit.text) && (Number(edit.text) > 0 || isShorter(edit.text, before))
    ? edit
    : refuse(edit, before);

/**
 * Removes redundant zeros: "01.50" becomes "1.5". It works on the text because floating-point numbers would
 * change long amounts.
 */
function shortest(number: string): string {
  const [whole = '', decimals = ''] = number.split('.');
  const kept = decimals.replace(/0+$/, '');
  return (whole.replace(/^0+/, '') || '0') + (kept && `.${kept}`);
}
