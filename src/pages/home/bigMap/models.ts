import { type Infer, id, integer, listOf, model, nullable, number, text } from '#common/models/model.ts';
import { NearbySitePrice, skuFields } from '../models.ts';

/** Goods of the site with their price, and the prices of nearby sites for them. */
const MarketMapSiteGoodsSku = model('MarketMapSiteGoodsSku', {
  ...skuFields,
  bargainDescription: text,
  averagePrice: number,
  siteList: listOf(NearbySitePrice),
});
export type MarketMapSiteGoodsSku = Infer<typeof MarketMapSiteGoodsSku>;

/** Figures of all routes around the site, and the prices there. */
export const MarketMapSiteGoodsInfo = model('MarketMapSiteGoodsInfo', {
  routeCnt: integer,
  /**
   * Null if the service doesn't send them. They must not be mistaken for an empty list, because a price would
   * then be sent for no route.
   */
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

/**
 * Returns the goods whose prices are compared, with the prices of other sites. The service returns these
 * separately.
 */
export function comparedGoods(info: MarketMapSiteGoodsInfo | undefined): MarketMapSiteGoodsSku | undefined {
  const own = info?.siteGoodsSKusRspDTOList[0];
  const others = info?.siteAndSkuList.findLast(({ skuId }) => skuId === own?.goodsSkuId);
  return own && others ? { ...own, averagePrice: others.averagePrice, siteList: others.sites } : own;
}
