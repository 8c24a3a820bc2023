import { type Infer, id, model, text, textOrEmpty } from '#common/models/model.ts';

/** A bank card to which money can be withdrawn. */
export const BankCard = model('BankCard', { id, accNum: textOrEmpty, bankName: textOrEmpty, cardType: text });
export type BankCard = Infer<typeof BankCard>;
