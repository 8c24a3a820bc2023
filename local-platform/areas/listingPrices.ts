import { ApiError } from '../ApiError.ts';
import { averageOf } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import { lastDays } from '../market/lastDays.ts';
import { pick } from '../pick.ts';
import { market } from './market.ts';
import { isRunning, siteGoods } from './siteGoods.ts';
import { sites } from './sites.ts';

/** The listing prices of energy, and the data that sites see before they change them. */
export function listingPrices({ bff, mall, use }: Platform) {
  const { ownSite } = use(sites);
  const { goodsOf, skuOf } = use(siteGoods);
  const { compared, described, sitesAround } = use(market);

  mall.get('/site/api/sites/:siteId/site-goods/site-goods-spu/site-goods-skus/:skuId', (call) =>
    pick(skuOf(call.account, call.params), 'id', 'marketPrice', 'siteDiscountVal', 'siteFinalPrice'),
  );

  // The app sends the catalogue id of the goods as `siteGoodsId`.
  bff.put(
    '/gas-station-bff/api/sites/:siteId/site-goods/:siteGoodsId/site-goods-skus/:skuId/edit-market-price',
    ({ account, params, body }) => {
      const sku = skuOf(account, params);
      const text = String(body.marketPrice);
      const price = Number(text);
      if (!/^\d+(\.\d{0,2})?$/.test(text) || !price || price > 99_999) {
        throw new ApiError('挂牌价有误，请重新输入');
      }
      if (price <= sku.siteDiscountVal) throw new ApiError('挂牌价须高于生效中的优惠金额');
      if (price === sku.marketPrice) return;
      for (const promotion of sku.promotions) {
        if (!isRunning(promotion)) promotion.marketPrice ??= sku.marketPrice;
      }
      Object.assign(sku, { marketPrice: price, formerPrice: sku.marketPrice });
    },
  );

  // The page for listing prices identifies the goods by `goodsSkuId`, the one for special prices by their
  // catalogue ids.
  mall.post('/site/api/business/condition/market/map/marketing-site-info', ({ account, body }) => {
    const site = ownSite(account, body.siteId);
    const skuIds = [body.goodsSkuIds ?? []].flat();
    const sku = goodsOf(site.id).find(({ id, skuId }) => id === body.goodsSkuId || skuIds.includes(skuId));
    if (!sku) return { siteAndSkuList: [], siteGoodsSkusRsp: null };
    const { sites: around, ...sums } = compared(sku, sitesAround(site, body));
    const withPast = around.map((one) => {
      const weekPrices = lastDays(one.id, one.price);
      return { ...one, weekPrices, yesterdayPrice: weekPrices.at(-2)?.price ?? one.price };
    });
    return {
      siteGoodsSkusRsp: described(sku, site),
      siteAndSkuList: [
        { ...sums, yesterdayAveragePrice: averageOf(withPast, 'yesterdayPrice'), sites: withPast },
      ],
    };
  });
}
