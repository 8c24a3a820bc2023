import { type Infer, listOf, model, number, text } from '#common/models/model.ts';

export const PriceSettings = model('PriceSettings', { marketPrice: number });

/** The prices of a nearby site. */
const SitePriceItem = model('SitePriceItem', {
  name: text,
  price: number,
  yesterdayPrice: number,
  /** The prices of the last days. Dates look like "2024/05/01". */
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
  /** Contains one entry, for the requested goods. */
  siteAndSkuList: listOf(SkuPriceStats),
});
