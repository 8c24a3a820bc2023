/*
 * Lets a site list, start, end and delete discounts on its energy. They live in the `promotions`
 * array of each SKU, which the handlers change in place, so other code that holds the SKU sees the
 * change. A running discount must be ended before it can be deleted, and starting another one
 * while it runs takes a confirmation. `newPromotion` validates the input, and `described` builds
 * the entries of the list.
 */
import { ApiError } from '../ApiError.ts';
import { rounded } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { pick } from '../pick.ts';
import type { Fields } from '../services.ts';
import { day, timestamp } from '../timestamp.ts';
import { isRunning, type Promotion, type SiteGoodsSku, siteGoods } from './siteGoods.ts';
import { sites } from './sites.ts';

/** Discounts on energy for a limited time. */
export function promotions({ mall, use }: Platform) {
  const { ownSite } = use(sites);
  const { goodsOf, skuOf } = use(siteGoods);

  // Merges the discounts of all goods into one list, those with the latest start first, whether
  // they are running or over.
  mall.get(
    '/site/api/sites/:siteId/site-goods/site-goods-skus/site-goods-sku-promotion-prices',
    ({ account, params }) =>
      goodsOf(ownSite(account, params.siteId).id)
        .flatMap((sku) => sku.promotions.map((promotion) => ({ promotion, sku })))
        .sort((one, other) => other.promotion.start.getTime() - one.promotion.start.getTime())
        .map(described),
  );

  const ofGoods = '/site/api/sites/:siteId/site-goods/site-goods-skus/:skuId/site-goods-sku-promotion-prices';

  mall.post(ofGoods, ({ account, params, body }) => {
    const sku = skuOf(account, params);
    // Comes before the running discount is touched, so invalid input leaves that one as it is.
    const promotion = newPromotion(sku, body);
    const running = sku.promotions.find(isRunning);
    // The error carries the id of the running discount. A request that repeats this id as
    // `body.id` confirms the replacement and gets past this check.
    if (running && running.id !== body.id) {
      throw new ApiError(`${sku.siteGoodsSkuName}已有生效中的优惠，是否替换？`, 'edit', running.id);
    }
    // The old discount ends at the moment when the new one starts, so there is neither a gap nor
    // an overlap.
    if (running) running.end = promotion.start;
    sku.promotions.unshift(promotion);
  });

  // Searches only the discounts of the SKU in the path. It also returns the array itself, from
  // which the delete handler removes the entry.
  function find(account: Account, params: Readonly<Record<string, string | undefined>>) {
    const { promotions } = skuOf(account, params);
    const promotion = promotions.find(({ id }) => id === params.id);
    if (!promotion) throw new ApiError('该优惠不存在或已删除');
    return { promotions, promotion };
  }

  mall.put(`${ofGoods}/:id/invalid`, ({ account, params }) => {
    const { promotion } = find(account, params);
    if (!isRunning(promotion)) throw new ApiError('该优惠已结束');
    // The discount stays in the array and is listed as `COMPLETE` from then on.
    promotion.end = new Date();
  });

  mall.delete(`${ofGoods}/:id`, ({ account, params }) => {
    const { promotions, promotion } = find(account, params);
    if (isRunning(promotion)) throw new ApiError('生效中的优惠不能删除，请先将其失效');
    promotions.splice(promotions.indexOf(promotion), 1);
  });
}

function newPromotion({ marketPrice }: SiteGoodsSku, body: Fields): Promotion {
  const text = String(body.sitePromotionDiscountAmount ?? '');
  if (!text) throw new ApiError('请输入优惠金额');
  // Allows up to two decimals and no sign: 0.5 and 12.34 pass, 1.234 and -1 don't. The second test
  // rejects zero, also as 0.00.
  if (!/^\d+(\.\d{0,2})?$/.test(text) || !Number(text)) throw new ApiError('优惠金额有误，请重新输入');
  // Keeps the final price above zero. At a price of 7.50, a discount of 7.49 is accepted and 7.50
  // isn't.
  if (Number(text) >= marketPrice) throw new ApiError('优惠金额须低于挂牌价');
  const start = new Date();
  // `days` takes precedence over an end time. With 2 days, the discount ends 48 hours after its
  // start.
  const end = body.days
    ? new Date(start.getTime() + Number(body.days) * day)
    : new Date(String(body.sitePromotionEndTime));
  // Written as a negation because an invalid date compares as false with everything. This way it
  // is rejected too, which `end <= start` wouldn't do.
  if (!(end > start)) throw new ApiError('优惠期限已过，请重新选择');
  return { id: newId(), amount: Number(text), start, end };
}

function described({ promotion, sku }: { promotion: Promotion; sku: SiteGoodsSku }) {
  // A discount with a `marketPrice` of its own keeps it. Otherwise the current price of the SKU is
  // used, so `siteFinalPrice` follows later price changes.
  const { id, amount, start, end, marketPrice = sku.marketPrice } = promotion;
  return {
    ...pick(sku, 'siteGoodsSkuId', 'siteId', 'siteGoodsSkuName', 'skuName', 'spuName', 'categoryCode'),
    id,
    marketPrice,
    sitePromotionDiscountAmount: amount,
    siteFinalPrice: rounded(marketPrice - amount),
    sitePromotionStartTime: timestamp(start),
    sitePromotionEndTime: timestamp(end),
    remainingTime: String(Math.max(0, Math.ceil((end.getTime() - Date.now()) / 1000))),
    state: isRunning(promotion) ? 'EFFECTIVE' : 'COMPLETE',
  };
}
