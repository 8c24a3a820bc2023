import {
  chainRules,
  halfWidth,
  type InputRule,
  refuse,
  removeCharacters,
  withCursorAtEnd,
} from './inputRules.ts';
import { leadingAmount } from './leadingAmount.ts';

/** "。" is what Chinese keyboards type for a point. A comma never is one: it sets thousands apart. */
export const decimalPoint: InputRule = chainRules(halfWidth, ({ text, cursor }) => ({
  text: text.includes('.') ? text : text.replace('。', '.'),
  cursor,
}));

export const amountCharacters: InputRule = chainRules(decimalPoint, removeCharacters(/[^0-9.]/g));

/** Who corrects the first digit of 10 or 1.50 has 0 or .50 for a moment. */
const isShorter = (text: string, before: string): boolean => text.length < before.length;

/** Small amounts: up to 99.99. */
export const decimalInputRule: InputRule = (edit, before) => {
  const amount = isShorter(edit.text, before) ? /^\d{0,2}(\.\d{0,2})?$/ : /^((0|[1-9]\d?)(\.\d{0,2})?)?$/;
  return amount.test(edit.text) ? edit : refuse(edit, before);
};

/** Amounts of money: any number with at most two decimals. A pasted minus goes; "." begins "0.". */
export const numberInputFormatter: InputRule = (edit, before) => {
  const unsigned = /^-(?=.*\d)(\d*\.?\d*)$/.exec(edit.text)?.[1];
  const entered = unsigned === undefined ? edit : withCursorAtEnd(shortest(unsigned));
  const taken = leadingAmount(entered, before);
  return taken.text.length < entered.text.length ? refuse(edit, before) : taken;
};

/** Whole numbers from 1 to 9999. What is left of one may be 0. */
export const positiveIntegerFormatter: InputRule = (edit, before) =>
  /^\d{0,4}$/.test(edit.text) && (Number(edit.text) > 0 || isShorter(edit.text, before))
    ? edit
    : refuse(edit, before);

/** "01.50" → "1.5", digit by digit: a floating number would change long amounts. */
function shortest(number: string): string {
  const [whole = '', decimals = ''] = number.split('.');
  const kept = decimals.replace(/0+$/, '');
  return (whole.replace(/^0+/, '') || '0') + (kept && `.${kept}`);
}
