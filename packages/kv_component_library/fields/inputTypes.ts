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
  /** The keyboard that the field opens. 'plate' is the app's own keyboard for licence plates. */
  keyboard: 'text' | 'tel' | 'numeric' | 'decimal' | 'plate';
  autoComplete?: HTMLInputAutoCompleteAttribute;
  /** Safari's requirements for the passwords that it suggests. */
  passwordrules?: string;
}

const passwordrules = 'minlength: 8; maxlength: 18; required: lower; required: upper; required: digit';

const lettersAndDigits = chainRules(halfWidth, removeCharacters(/[^0-9A-Za-z]/g));

/** Chinese including rare characters, ASCII, full-width forms and line breaks. */
const basicCharacters = String.raw`\r\n\u0020-\u007e\u0080-\u00be\u2000-\u201f\u2e80-\ua4cf\uf900-\ufaff\ufe30-\ufe4f\uff00-\uffef\u{20000}-\u{3ffff}`;
/** Signs such as × … ℃ → ≤ ①, without those that phones show as emoji. */
const signs = String.raw`\u00d7\u00f7\u2020-\u2027\u2030-\u203b\u2100-\u2121\u2150-\u2193\u2200-\u22ff\u2460-\u24c1\u24c3-\u24ff`;

/** Removes emoji and other pictographs. */
export const symbols = removeCharacters(new RegExp(`[^${basicCharacters}${signs}]`, 'gu'));
const passwordCharacters = removeCharacters(new RegExp(`[^${basicCharacters}]`, 'gu'));

const upperCase: InputRule = ({ text, cursor }) => ({ text: text.toUpperCase(), cursor });

/** Converts a typed x to X, and leaves all other text as it was typed. */
const capitalX: InputRule = (edit, before) => (edit.text.includes('x') ? upperCase(edit, before) : edit);

/**
 * Returns the input rule for licence plates. The app has its own keyboard for them, but plates can also be
 * pasted ("京a·12345") or typed on a desktop. The letter I is removed because no plate contains it.
 */
const plate = (length: number) =>
  chainRules(halfWidth, removeCharacters(/[^0-9a-z\u4e00-\u9fa5]|i/gi), upperCase, maxLength(length));

/** Phone numbers are also pasted as "+86 138 0000 0001" or "0086 138…". */
const dropCountryCode: InputRule = ({ text, cursor }) => {
  const code = /^(00)?86(?=1\d{10})/.exec(text)?.[0] ?? '';
  return { text: text.slice(code.length), cursor: Math.max(cursor - code.length, 0) };
};

/** For each kind of field, the accepted characters, the keyboard and the autofill hint. */
export const inputTypes = {
  phone: {
    rule: chainRules(digitsOnly, dropCountryCode, maxLength(11)),
    keyboard: 'tel',
    autoComplete: 'tel',
  },
  password: { rule: chainRules(maxLength(18), passwordCharacters), keyboard: 'text', passwordrules },
  plainPassword: { rule: chainRules(maxLength(18), lettersAndDigits), keyboard: 'text', passwordrules },
  code: { rule: chainRules(digitsOnly, maxLength(6)), keyboard: 'numeric', autoComplete: 'one-time-code' },
  name: { rule: symbols, keyboard: 'text' },
  card: { rule: chainRules(maxLength(18), lettersAndDigits), keyboard: 'text' },
  /** Number of an identity card. Its last character can be an X. */
  idNo: { rule: chainRules(lettersAndDigits, capitalX, maxLength(18)), keyboard: 'text' },
  /** Unified social credit code of a company. */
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
