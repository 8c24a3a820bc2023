import { type InputRule, refuse } from './inputRules.ts';

/** Small amounts: up to 99.99. */
export const decimalInputRule: InputRule = (edit, before) =>
  /^((0|[1-9]\d?)(\.\d{0,2})?)?$/.test(edit.text) ? edit : refuse(edit, before);

/** Amounts of money: any number, cut to two decimals. A pasted minus goes; "." begins "0.". */
export const numberInputFormatter: InputRule = (edit, before) => {
  if (edit.text === '') return edit;
  if (edit.text === '.') return { text: '0.', cursor: 2 };
  const unsigned = /^-(?=.*\d)(\d*\.?\d*)$/.exec(edit.text)?.[1];
  const { text, cursor } = unsigned === undefined ? edit : atEnd(shortest(unsigned));
  const amount = /^(\d+\.?\d{0,2}|\.\d{1,2})\d*$/.exec(text)?.[1];
  // What stands behind the cursor was there before: it isn't cut, or typing in the middle would cost the end.
  if (amount === undefined || (amount !== text && cursor < text.length)) return refuse(edit, before);
  return { text: amount, cursor: Math.min(cursor, amount.length) };
};

/** Whole numbers from 1 to 9999. */
export const positiveIntegerFormatter: InputRule = (edit, before) =>
  edit.text === '' || (/^\d{1,4}$/.test(edit.text) && Number(edit.text) > 0) ? edit : refuse(edit, before);

const atEnd = (text: string) => ({ text, cursor: text.length });

/** "01.50" → "1.5", digit by digit: a floating number would change long amounts. */
function shortest(number: string): string {
  const [whole = '', decimals = ''] = number.split('.');
  const kept = decimals.replace(/0+$/, '');
  return (whole.replace(/^0+/, '') || '0') + (kept && `.${kept}`);
}
