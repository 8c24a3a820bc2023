import { type Infer, id, model, number, text, textOrEmpty } from '#common/models/model.ts';

/** Diesel that the site has bought into its tank. */
export const OilPurchaseRecord = model('OilPurchaseRecord', {
  id,
  categoryName: text,
  /** Yuan. */
  purchaseAmount: number,
  /** Litres. */
  purchaseNum: number,
  /** The voucher's file id. */
  purchasePicture: textOrEmpty,
  purchaseTime: text,
});
export type OilPurchaseRecord = Infer<typeof OilPurchaseRecord>;

/** A purchase as its form holds it, and as it is sent. */
export const NewPurchase = model('NewPurchase', {
  /** Litres. */
  purchaseNum: textOrEmpty,
  /** Yuan. */
  purchaseAmount: textOrEmpty,
  /** "yyyy-MM-dd HH:mm:ss" */
  purchaseTime: textOrEmpty,
  /** The voucher's file id; "" without one. */
  purchasePicture: textOrEmpty,
});
export type NewPurchase = Infer<typeof NewPurchase>;

/** Of all purchases. */
export const OilPurchaseTotal = model('OilPurchaseTotal', { purchaseAmount: number, purchaseNum: number });

/** Goods of the shop have become more or fewer. */
export const StockChangeRecord = model('StockChangeRecord', {
  id,
  siteMallGoodsSkuName: text,
  firstCategoryName: textOrEmpty,
  secondCategoryName: textOrEmpty,
  businessType: textOrEmpty,
  beginQuantity: number,
  endQuantity: number,
  quantity: number,
  createTime: text,
});
export type StockChangeRecord = Infer<typeof StockChangeRecord>;
