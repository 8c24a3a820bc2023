/*
 * Answers requests about the supplied goods that one site, `station`, keeps for pickup. The goods
 * come from `supplySeeds`, and each answer is built from them together with the orders at the
 * station at that moment, so no counts are stored here. The only write changes the labour price
 * for later orders.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { pickupStoreRecord, platformProduct, platformProductDetail } from '../goods/pickupStoreProduct.ts';
import type { Account } from '../newAccount.ts';
import { page } from '../page.ts';
import { orders } from './orders.ts';
import { sites } from './sites.ts';
import { supplySeeds } from './supplySeeds.ts';

/** Goods of the platform's shops that the site of 13800000001 stores, hands out and fits. */
export function supplyGoods({ bff, mall, use }: Platform) {
  const { ownSite, siteOf, station } = use(sites);
  const { ordersAt } = use(orders);
  const supplied = use(supplySeeds);

  // Gives undefined both for an unknown record and for a caller from another site. Callers decide
  // what this means: the read returns it, the change of the fee throws.
  function own(account: Account, recordId?: string) {
    const isOwn = siteOf(account.mainBizAccountId) === station;
    return supplied.find((goods) => isOwn && goods.recordId === recordId);
  }

  mall.post('/store/api/page/condition/site/pickup-store', ({ account, body }) => {
    // `ownSite` throws for a site that isn't the caller's. An owner of a site other than the
    // station gets an empty page instead.
    const ownGoods = ownSite(account, body.siteId) === station ? supplied : [];
    // Paging comes before the mapping, so records are built only for the goods in the returned
    // list.
    const found = page(ownGoods, body);
    const list = found.list.map((goods) => ({
      ...pickupStoreRecord(station.id, goods, ordersAt(station.id)),
      rspDTO: platformProduct(goods, ordersAt(station.id)),
    }));
    return { ...found, list };
  });

  mall.get('/store/api/pickup-store/:id', ({ account, params }) => {
    const goods = own(account, params.id);
    return goods && pickupStoreRecord(station.id, goods, ordersAt(station.id));
  });

  mall.put('/store/api/pickup-store/labor-fee/operate/:id', ({ account, params, body }) => {
    const goods = own(account, params.id);
    if (!goods) throw new ApiError('该商品不存在或不属于本站点');
    const { laborFee } = body;
    // Both limits are allowed values. Zero is rejected, so a fee can be changed here but not
    // removed.
    if (typeof laborFee !== 'number' || laborFee < 0.01 || laborFee > 999) {
      throw new ApiError('工时费应在0.01元至999元之间');
    }
    // Tests the fee of the seed, which never changes here; the new one goes to `ordered`. Goods
    // without a fee, such as 柴油滤清器, stay without one.
    if (!goods.laborFee) throw new ApiError('该商品不收取工时费');
    // Applies to new orders.
    goods.ordered.store.laborPrice = laborFee;
  });

  bff.get('/gas-station-bff/api/site-mall-goods/platform-product/:id', ({ params }) => {
    // Searches by `productId`, not by `recordId` as the requests above do.
    const goods = supplied.find(({ productId }) => productId === params.id);
    return goods && platformProductDetail(goods, ordersAt(station.id));
  });
}
