import { type Infer, id, model, number, text } from '#common/models/model.ts';

/** A kind of goods that sites supply, or have in their shops. */
export const GoodsCategory = model('GoodsCategory', { id, categoryCode: text, categoryName: text });
export type GoodsCategory = Infer<typeof GoodsCategory>;

/** What a site has bought, written off and still holds of one category: litres for "CY" (diesel), else kg. */
export const CategoryStockSummary = model('CategoryStockSummary', {
  categoryCode: text,
  categoryName: text,
  confirmAmount: number,
  confirmStock: number,
  currentStock: number,
  purchaseAmount: number,
  purchaseStock: number,
});
export type CategoryStockSummary = Infer<typeof CategoryStockSummary>;

/** Something that the site sells: energy, or goods of its own shop. */
export const SiteGoodsSku = model('SiteGoodsSku', {
  id,
  /** That of the platform's catalogue; prices of other sites are known under it. */
  skuId: id,
  /** That of the site. */
  siteGoodsSkuId: id,
  siteGoodsSkuName: text,
  skuName: text,
  spuName: text,
  categoryId: id,
  /** An energy code such as "LNG" or "CY" (diesel), see `energyUnitLabel`. */
  categoryCode: text,
  unit: text,
  /** The listing price. */
  marketPrice: number,
});
export type SiteGoodsSku = Infer<typeof SiteGoodsSku>;
