import { id, listOf, model, number, type Of, text } from '#common/models/model.ts';

/** A site in the neighbourhood that sells the same goods. */
const MarketNearbySite = model('MarketNearbySite', {
  siteId: id,
  siteName: text,
  lat: number,
  lon: number,
  price: number,
  /** km */
  distance: number,
});

/** Goods of the own site with their price, and what the sites around ask for them. */
const MarketMapSiteGoodsSku = model('MarketMapSiteGoodsSku', {
  goodsSkuId: id,
  categoryCode: text,
  skuName: text,
  spuName: text,
  unit: text,
  marketPrice: number,
  /** How the listing price has changed, in percent. */
  rate: number,
  /** Today's. */
  salesVolume: number,
  bargainDescription: text,
  averagePrice: number,
  siteList: listOf(MarketNearbySite),
});
export type MarketMapSiteGoodsSku = Of<typeof MarketMapSiteGoodsSku>;

/** What goes on around the site, all routes together, and what goods cost there. */
export const MarketMapSiteGoodsInfo = model('MarketMapSiteGoodsInfo', {
  routeCnt: number,
  deliveryPointCnt: text,
  truckCnt: text,
  truckNeed: text,
  estimateDistance: text,
  estimateOil: text,
  estimateLng: text,
  siteGoodsSKusRspDTOList: listOf(MarketMapSiteGoodsSku),
  siteAndSkuList: listOf(
    model('SkuPriceComparison', { skuId: id, averagePrice: number, sites: listOf(MarketNearbySite) }),
  ),
});
export type MarketMapSiteGoodsInfo = Of<typeof MarketMapSiteGoodsInfo>;

/** The goods whose prices the map compares; the service tells those of other sites apart from them. */
export function comparedGoods(info: MarketMapSiteGoodsInfo | undefined): MarketMapSiteGoodsSku | undefined {
  const own = info?.siteGoodsSKusRspDTOList?.[0];
  const others = info?.siteAndSkuList?.findLast(({ skuId }) => skuId === own?.goodsSkuId);
  return own && others ? { ...own, averagePrice: others.averagePrice, siteList: others.sites } : own;
}
