/*
 * Finds an order by its write-off number and then redeems it by its id. Both routes pass the order
 * through `check`, which compares the site first and then the state, so the lookup already reports
 * what would prevent the redemption. Redeeming marks the order as paid before the areas for sales,
 * earnings and notices receive it.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { type Order, type OrderState, siteIdOf } from '../orders/newOrder.ts';
import { pick } from '../pick.ts';
import { timestamp } from '../timestamp.ts';
import { earnings } from './earnings.ts';
import { orderNotices } from './orderNotices.ts';
import { orders } from './orders.ts';
import { shopSales } from './shopSales.ts';
import { sites } from './sites.ts';

// biome-ignore format: a list of keys, not one line each
const shownKeys = [
  'id', 'siteGoodsType', 'ownerUserName', 'ownerUserPhone', 'userName', 'userPhone', 'truckNumber',
  'storeAvatar', 'storeName', 'siteGoodsSkuMainPicture', 'siteGoodsSkuName', 'firstCategoryName',
  'categoryName', 'goodsSkuData', 'unitPrice', 'goodsUnit', 'goodsNum', 'siteProfitPrice', 'laborPrice',
  'orderCode', 'orderTime', 'siteConfirmPrice', 'siteTotalDiscount',
] as const;

/**
 * States without an entry can be written off, so a new state that must block this needs a text
 * here.
 */
const whyNot: Partial<Record<OrderState, string>> = {
  paid: '该订单已核销，请勿重复核销',
  cancel: '该订单已取消，无法核销',
  wait_market_confirm: '该订单正在申请退款，无法核销',
  refund: '该订单已退款，无法核销',
};

/**
 * Redeems orders by the code that drivers show. The owner 13800000001 can use 88000001 (energy), 88000002
 * (shop goods) and 88000003 (supply-chain goods). 88000009 was already used, and 88000006 belongs to the site
 * of 13800000006.
 */
export function writeOffs({ freight, mall, use }: Platform) {
  const { earn } = use(earnings);
  const { all, findOrder } = use(orders);
  const { notifyWrittenOff } = use(orderNotices);
  const { recordSale } = use(shopSales);
  const { ownSite } = use(sites);

  function check(order: Order, siteId?: string) {
    if (siteIdOf(order) !== siteId) throw new ApiError('该订单不属于本站点，无法核销');
    const reason = whyNot[order.state];
    if (reason) throw new ApiError(reason);
  }

  freight.get('/aggregation-search/api/orders/write-off-number', ({ account, query }) => {
    const { id } = ownSite(account, query.siteId);
    // Searches the orders of all sites, so that a code of another site gets the message of `check`
    // instead of "not found".
    const order = all.find(({ writeOffNumber }) => writeOffNumber === query.writeOffNumber);
    if (!order) throw new ApiError('核销码不存在，请核对后重试');
    check(order, id);
    return pick(order, ...shownKeys);
  });

  mall.put('/site/api/orders/:id/write-off', ({ account, params, query }) => {
    const order = findOrder(account, params.id);
    check(order, query.siteId);
    // Changes the order in place, so the calls below see the new state and `payTime`. A repeated
    // request then fails in `check` with the text for `paid`, before a second sale or earning is
    // recorded. This depends on `findOrder` returning the stored order, not a copy.
    Object.assign(order, { state: 'paid', payTime: timestamp() });
    recordSale(order, 'SALE');
    earn(account.mainBizAccountId, order);
    notifyWrittenOff(order, account);
  });
}
