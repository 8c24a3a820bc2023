import { type Infer, id, integer, model, number, text, textOrEmpty } from '#common/models/model.ts';

/** Money that the platform has paid to a site in advance, or taken back. */
export const AdvancePayment = model('AdvancePayment', {
  id: textOrEmpty,
  /** 1 = paid to the site, 2 = returned by the site, 3 = deducted from the site's earnings. */
  type: integer,
  amount: number,
  tradeTime: text,
  createTime: text,
  title: text,
  /** File id of the bank receipt. */
  receiptFile: id,
});
export type AdvancePayment = Infer<typeof AdvancePayment>;
