import { type Infer, id, integer, listOf, model, nullable, number, text } from '#common/models/model.ts';
import { NearbySitePrice, skuFields } from '../models.ts';

/** Goods of the own site with their price, and what the sites around ask for them. */
const MarketMapSiteGoodsSku = model('MarketMapSiteGoodsSku', {
  ...skuFields,
  bargainDescription: text,
  averagePrice: number,
  siteList: listOf(NearbySitePrice),
});
export type MarketMapSiteGoodsSku = Infer<typeof MarketMapSiteGoodsSku>;

/** What goes on around the site, all routes together, and what goods cost there. */
export const MarketMapSiteGoodsInfo = model('MarketMapSiteGoodsInfo', {
  routeCnt: integer,
  /** Null when the service doesn't tell: a price must not be sent for none. */
  routeIds: nullable(listOf(id)),
  deliveryPointCnt: text,
  truckCnt: text,
  truckNeed: text,
  estimateDistance: text,
  estimateOil: text,
  estimateLng: text,
  siteGoodsSKusRspDTOList: listOf(MarketMapSiteGoodsSku),
  siteAndSkuList: listOf(
    model('SkuPriceComparison', { skuId: id, averagePrice: number, sites: listOf(NearbySitePrice) }),
  ),
});
export type MarketMapSiteGoodsInfo = Infer<typeof MarketMapSiteGoodsInfo>;

/** The goods whose prices the map compares; the service tells those of other sites apart from them. */
export function comparedGoods(info: MarketMapSiteGoodsInfo | undefined): MarketMapSiteGoodsSku | undefined {
  const own = info?.siteGoodsSKusRspDTOList[0];
  const others = info?.siteAndSkuList.findLast(({ skuId }) => skuId === own?.goodsSkuId);
  return own && others ? { ...own, averagePrice: others.averagePrice, siteList: others.sites } : own;
}
