import { type Infer, id, model, text, textOrEmpty } from '#common/models/model.ts';

/** Where the wallet's money can go. */
export const BankCard = model('BankCard', { id, accNum: textOrEmpty, bankName: textOrEmpty, cardType: text });
export type BankCard = Infer<typeof BankCard>;
