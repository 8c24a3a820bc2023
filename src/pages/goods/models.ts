import { type Infer, id, model, number, text } from '#common/models/model.ts';

/** A category of goods that sites supply or sell in their shops. */
export const GoodsCategory = model('GoodsCategory', { id, categoryCode: text, categoryName: text });
export type GoodsCategory = Infer<typeof GoodsCategory>;

/**
 * How much of one category the site has bought, redeemed and still has. In litres for "CY" (diesel),
 * otherwise in kg.
 */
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

/** A product that the site sells: energy, or goods of its own shop. */
export const SiteGoodsSku = model('SiteGoodsSku', {
  id,
  /** Id in the platform's catalogue. It identifies the same product at other sites. */
  skuId: id,
  /** The site's own id. */
  siteGoodsSkuId: id,
  siteGoodsSkuName: text,
  skuName: text,
  spuName: text,
  categoryId: id,
  /** Code of the energy kind, such as "LNG" or "CY" (diesel). See `energyUnitLabel`. */
  categoryCode: text,
  unit: text,
  /** The listing price. */
  marketPrice: number,
});
export type SiteGoodsSku = Infer<typeof SiteGoodsSku>;
