import { type Infer, id, integer, model, number, text, textOrEmpty } from '#common/models/model.ts';

/** Money that the platform has paid a site before it sold, or taken back. */
export const AdvancePayment = model('AdvancePayment', {
  id: textOrEmpty,
  /** 1 paid to the site, 2 returned by it, 3 kept from what it has earned. */
  type: integer,
  amount: number,
  tradeTime: text,
  createTime: text,
  title: text,
  /** The bank's receipt: a file id. */
  receiptFile: id,
});
export type AdvancePayment = Infer<typeof AdvancePayment>;
