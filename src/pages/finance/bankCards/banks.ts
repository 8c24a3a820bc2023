import type { Colour } from '#kv_ui/palette.ts';

/** A bank's mark consists of one of these shapes, repeated `count` times around a centre. */
export type MarkShape = 'petal' | 'bar' | 'dot' | 'arc';

interface BankLook {
  colour: Colour;
  shape: MarkShape;
  count: number;
}

const looks = new Map<string, BankLook>([
  ['中国银行', { colour: 'danger', shape: 'arc', count: 3 }],
  ['北京银行', { colour: 'brick', shape: 'petal', count: 4 }],
  ['工商银行', { colour: 'error', shape: 'bar', count: 7 }],
  ['广发银行', { colour: 'coral', shape: 'dot', count: 6 }],
  ['华夏银行', { colour: 'brick', shape: 'arc', count: 5 }],
  ['招商银行', { colour: 'danger', shape: 'petal', count: 3 }],
  ['中信银行', { colour: 'error', shape: 'dot', count: 5 }],
  ['建设银行', { colour: 'cobalt', shape: 'petal', count: 6 }],
  ['交通银行', { colour: 'royal', shape: 'bar', count: 6 }],
  ['浦发银行', { colour: 'nightBlue', shape: 'arc', count: 4 }],
  ['兴业银行', { colour: 'submit', shape: 'dot', count: 8 }],
  ['上海银行', { colour: 'royal', shape: 'petal', count: 8 }],
  ['邮储银行', { colour: 'green', shape: 'bar', count: 5 }],
  ['农业银行', { colour: 'teal', shape: 'petal', count: 5 }],
  ['光大银行', { colour: 'periwinkle', shape: 'bar', count: 8 }],
  ['平安银行', { colour: 'pumpkin', shape: 'dot', count: 4 }],
]);

const unknownBank: BankLook = { colour: 'steel', shape: 'bar', count: 3 };

/** Services still use the old name of one bank. */
export const currentBankName = (bankName: string): string =>
  bankName === '邮政储蓄' ? '邮储银行' : bankName;

export const bankLook = (bankName: string): BankLook => looks.get(currentBankName(bankName)) ?? unknownBank;

/** Returns "6222 **** **** 4567", or "" if the number is too short. */
export const maskedNumber = (accNum: string): string =>
  accNum.length < 4 ? '' : `${accNum.slice(0, 4)} **** **** ${accNum.slice(-4)}`;

/** Returns the last four digits, by which users recognise a card, or "" if the number is too short. */
export const lastFour = (accNum: string): string => (accNum.length < 4 ? '' : accNum.slice(-4));
