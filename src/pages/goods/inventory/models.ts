import { type Infer, id, model, number, text, textOrEmpty } from '#common/models/model.ts';

/** A purchase of diesel for the site's tank. */
export const OilPurchaseRecord = model('OilPurchaseRecord', {
  id,
  categoryName: text,
  /** In yuan. */
  purchaseAmount: number,
  /** In litres. */
  purchaseNum: number,
  /** File id of the receipt. */
  purchasePicture: textOrEmpty,
  purchaseTime: text,
});
export type OilPurchaseRecord = Infer<typeof OilPurchaseRecord>;

/** A new purchase, as text from the form. It is sent in the same format. */
export const NewPurchase = model('NewPurchase', {
  /** In litres. */
  purchaseNum: textOrEmpty,
  /** In yuan. */
  purchaseAmount: textOrEmpty,
  /** "yyyy-MM-dd HH:mm:ss" */
  purchaseTime: textOrEmpty,
  /** File id of the receipt, or "". */
  purchasePicture: textOrEmpty,
});
export type NewPurchase = Infer<typeof NewPurchase>;

/** The total of all purchases. */
export const OilPurchaseTotal = model('OilPurchaseTotal', { purchaseAmount: number, purchaseNum: number });

/** A change to the stock of goods in the shop. */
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
