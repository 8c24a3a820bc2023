import { type Infer, id, listOf, model, nullable, number, text, textOrEmpty } from '#common/models/model.ts';
import { NearbySitePrice, skuFields } from '#pages/home/models.ts';

/** A special price of some goods for the drivers of certain routes, with its advertising text. */
export const BargainPrice = model('BargainPrice', {
  id,
  /** See `bargainStatuses`. */
  status: text,
  siteName: text,
  spuName: text,
  /** Id in the platform's catalogue. Missing in lists. */
  goodsSkuId: id,
  siteGoodsSkuId: id,
  /** Code of the energy kind. See `energyUnitLabel`. */
  categoryCode: text,
  siteBargainPrice: number,
  siteBargainStartTime: textOrEmpty,
  siteBargainEndTime: textOrEmpty,
  description: textOrEmpty,
  /** Separated by ",". */
  routeIds: textOrEmpty,
  routeName: text,
});
export type BargainPrice = Infer<typeof BargainPrice>;

/** In the order of the tabs. */
export const bargainStatuses = [
  { value: 'notStart', label: '未开始' },
  { value: 'start', label: '进行中' },
  { value: 'end', label: '已结束' },
] as const;
export type BargainStatus = (typeof bargainStatuses)[number]['value'];

export const hasEnded = ({ status }: BargainPrice) => status === 'end';

export const routeIdsOf = ({ routeIds }: BargainPrice) => routeIds.split(',').filter(Boolean);

/** Goods of the site with their price. */
const MarketingSiteSku = model('MarketingSiteSku', skuFields);
export type MarketingSiteSku = Infer<typeof MarketingSiteSku>;

/** The prices of the site and of nearby sites. */
export const MarketingSiteInfo = model('MarketingSiteInfo', {
  siteGoodsSkusRsp: nullable(MarketingSiteSku),
  /** Contains one entry, for the requested goods. */
  siteAndSkuList: listOf(
    model('MarketingSkuPriceComparison', { averagePrice: number, sites: listOf(NearbySitePrice) }),
  ),
});
