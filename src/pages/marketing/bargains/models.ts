import { type Infer, id, listOf, model, nullable, number, text, textOrEmpty } from '#common/models/model.ts';
import { NearbySitePrice, skuFields } from '#pages/home/models.ts';

/** What goods cost for the drivers of some routes, and how the site announces that. */
export const BargainPrice = model('BargainPrice', {
  id,
  /** See `bargainStatuses`. */
  status: text,
  siteName: text,
  spuName: text,
  /** That of the platform's catalogue. Lists don't tell it. */
  goodsSkuId: id,
  siteGoodsSkuId: id,
  /** An energy code, see `energyUnitLabel`. */
  categoryCode: text,
  siteBargainPrice: number,
  siteBargainStartTime: textOrEmpty,
  siteBargainEndTime: textOrEmpty,
  description: textOrEmpty,
  /** Joined by ",". */
  routeIds: textOrEmpty,
  routeName: text,
});
export type BargainPrice = Infer<typeof BargainPrice>;

/** The order of the tabs. */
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

/** What goods cost here and around. */
export const MarketingSiteInfo = model('MarketingSiteInfo', {
  siteGoodsSkusRsp: nullable(MarketingSiteSku),
  /** One entry: that of the goods asked for. */
  siteAndSkuList: listOf(
    model('MarketingSkuPriceComparison', { averagePrice: number, sites: listOf(NearbySitePrice) }),
  ),
});
