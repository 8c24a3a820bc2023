import { id, type Kind, model, type Of, text, textOrEmpty } from '#common/models/model.ts';

/** One bank also comes under its old name. */
const bankName: Kind<string> = {
  read(value) {
    const name = textOrEmpty.read(value);
    return name === '邮政储蓄' ? '邮储银行' : name;
  },
};

/** Where the wallet's money can go. */
export const BankCard = model('BankCard', { id, accNum: textOrEmpty, bankName, cardType: text });
export type BankCard = Of<typeof BankCard>;
