import type { HTMLInputAutoCompleteAttribute } from 'react';
import {
  chainRules,
  digitsOnly,
  halfWidth,
  type InputRule,
  maxLength,
  removeCharacters,
} from './inputRules.ts';
import { amountCharacters, decimalInputRule, numberInputFormatter } from './numberRules.ts';

interface InputKind {
  rule: InputRule;
  /** Which keyboard the phone shows; the app's own one for licence plates. */
  keyboard: 'text' | 'tel' | 'numeric' | 'decimal' | 'plate';
  autoComplete?: HTMLInputAutoCompleteAttribute;
  /** What Safari's proposals have to be like. */
  passwordrules?: string;
}

const passwordrules = 'minlength: 8; maxlength: 18; required: lower; required: upper; required: digit';

const lettersAndDigits = chainRules(halfWidth, removeCharacters(/[^0-9A-Za-z]/g));

/** Emoji and other pictographs; Chinese with its rare letters, ASCII and full-width forms stay, and so do lines. */
export const symbols = removeCharacters(
  /[^\r\n\u0020-\u007e\u0080-\u009f\u00a0-\u00be\u2000-\u201f\u2e80-\ua4cf\uf900-\ufaff\ufe30-\ufe4f\uff00-\uffef\u{20000}-\u{3ffff}]/gu,
);

const upperCase: InputRule = ({ text, cursor }) => ({ text: text.toUpperCase(), cursor });

/** A number that is typed without an x stays as it is. */
const capitalX: InputRule = (edit, before) => (edit.text.includes('x') ? upperCase(edit, before) : edit);

/** Plates are also pasted ("京a·12345") or typed on a desktop. None holds the letter I. */
const plate = (length: number) =>
  chainRules(halfWidth, removeCharacters(/[^0-9a-z\u4e00-\u9fa5]|i/gi), upperCase, maxLength(length));

/** Numbers are pasted as "+86 138 0000 0001" and "0086 138…" too. */
const dropCountryCode: InputRule = ({ text, cursor }) => {
  const code = /^(00)?86(?=1\d{10})/.exec(text)?.[0] ?? '';
  return { text: text.slice(code.length), cursor: Math.max(cursor - code.length, 0) };
};

/** What each kind of field accepts, and the keyboard for it. */
export const inputTypes = {
  phone: {
    rule: chainRules(digitsOnly, dropCountryCode, maxLength(11)),
    keyboard: 'tel',
    autoComplete: 'tel',
  },
  password: { rule: chainRules(maxLength(18), symbols), keyboard: 'text', passwordrules },
  plainPassword: { rule: chainRules(maxLength(18), lettersAndDigits), keyboard: 'text', passwordrules },
  code: { rule: chainRules(digitsOnly, maxLength(6)), keyboard: 'numeric', autoComplete: 'one-time-code' },
  name: { rule: symbols, keyboard: 'text' },
  card: { rule: chainRules(maxLength(18), lettersAndDigits), keyboard: 'text' },
  /** The number of an identity card, which may end in an X. */
  idNo: { rule: chainRules(lettersAndDigits, capitalX, maxLength(18)), keyboard: 'text' },
  /** The credit code of an enterprise. */
  taxNo: { rule: chainRules(lettersAndDigits, upperCase, maxLength(20)), keyboard: 'text' },
  cardNo: { rule: chainRules(digitsOnly, maxLength(30)), keyboard: 'numeric' },
  newCarNo: { rule: plate(8), keyboard: 'plate' },
  fuelCarNo: { rule: plate(7), keyboard: 'plate' },
  energyNo: { rule: chainRules(maxLength(6), lettersAndDigits), keyboard: 'text' },
  roadCard: { rule: chainRules(lettersAndDigits, maxLength(30)), keyboard: 'text' },
  carType: { rule: chainRules(maxLength(10), symbols), keyboard: 'text' },
  pound: { rule: chainRules(amountCharacters, maxLength(5), decimalInputRule), keyboard: 'decimal' },
  amount: { rule: chainRules(amountCharacters, numberInputFormatter, maxLength(10)), keyboard: 'decimal' },
} satisfies Record<string, InputKind>;

export type InputType = keyof typeof inputTypes;
