import { type Infer, listOf, model, number, text } from '#common/models/model.ts';

export const PriceSettings = model('PriceSettings', { marketPrice: number });

/** The price of a site in the neighbourhood. */
const SitePriceItem = model('SitePriceItem', {
  name: text,
  price: number,
  yesterdayPrice: number,
  /** Those of the last days; dates as "2024/05/01". */
  weekPrices: listOf(model('DayPrice', { date: text, price: number })),
});
export type SitePriceItem = Infer<typeof SitePriceItem>;

export const SkuPriceStats = model('SkuPriceStats', {
  averagePrice: number,
  yesterdayAveragePrice: number,
  sites: listOf(SitePriceItem),
});

export type SkuPriceStats = Infer<typeof SkuPriceStats>;

export const ListingMarketingSiteInfo = model('ListingMarketingSiteInfo', {
  /** One entry: that of the goods asked for. */
  siteAndSkuList: listOf(SkuPriceStats),
});
