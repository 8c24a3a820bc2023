import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { type Order, siteIdOf } from '../orders/newOrder.ts';
import { selectOrders } from '../orders/selectOrders.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import type { Fields } from '../services.ts';
import { timestamp } from '../timestamp.ts';
import { orderNotices } from './orderNotices.ts';
import { orderSeeds } from './orderSeeds.ts';
import { shopSales } from './shopSales.ts';
import { sites } from './sites.ts';

/** A search for this text finds 10,000 orders, to test the app with a very long list. */
const tenThousand = '一万';

/** New orders that a test creates at the site of 13800000001. */
export interface NewOrders {
  /** 1 by default. */
  count?: number;
  /** "energy" by default. */
  siteGoodsType?: Order['siteGoodsType'];
}

/** The orders of the sites, and the search for them. */
export function orders({ app, isBusy, bff, freight, mall, use }: Platform) {
  const { ownSite, siteOf, station } = use(sites);
  const { notifyPaid, storePastNotices } = use(orderNotices);
  const { orders: all, orderNow } = use(orderSeeds);
  use(shopSales).recordPastSales(all);
  storePastNotices(all);
  let many: Order[] = [];
  let lastArrival = Date.now();

  function arrive(siteId: string, siteGoodsType?: unknown) {
    const order = orderNow(siteId, siteGoodsType);
    if (order) {
      all.unshift(order);
      notifyPaid(order);
    }
    lastArrival = Date.now();
  }

  app.post('/platform/control/new-orders', async (c) => {
    const { count = 1, siteGoodsType = 'energy' }: NewOrders = await c.req.json();
    for (let i = 0; i < count; i++) arrive(station.id, siteGoodsType);
    return c.body(null, 204);
  });

  const ordersAt = (siteId: unknown) => all.filter((order) => siteIdOf(order) === siteId);

  /** Returns all orders of a site. Only its own staff may see them. */
  function ordersOf(account: Account, siteId: unknown) {
    const { id } = ownSite(account, siteId);
    // New orders arrive only while somebody is looking, so they don't pile up.
    if (isBusy && Date.now() - lastArrival > 20_000) arrive(id);
    return ordersAt(id);
  }

  /**
   * Returns the orders for a list. The site's own goods are found by `siteId`, those of other shops by
   * `pickupSiteId`.
   */
  function findOrders(account: Account, query: Fields) {
    const { siteId, pickupSiteId } = query;
    const own = ordersOf(account, pickupSiteId || siteId).filter(
      (order) => order.siteId === siteId && order.pickupSiteId === pickupSiteId,
    );
    if (query.siteParam !== tenThousand) return selectOrders(own, query);
    const some = selectOrders(own, { ...query, siteParam: '' });
    many = some.length
      ? Array.from({ length: 10_000 }, (_, i) => copy(some[i % some.length] as Order, i))
      : [];
    return many;
  }

  function findOrder(account: Account, id?: string) {
    const found = [...all, ...many].find((one) => one.id === id);
    if (!found || siteIdOf(found) !== siteOf(account.mainBizAccountId)?.id) throw new ApiError('订单不存在');
    return found;
  }

  freight.post('/aggregation-search/api/page/condition/orders', ({ account, body }) => {
    // Only a search may request more entries at once than other lists.
    const found = page(findOrders(account, body), body, body.siteParam ? 10_000 : undefined);
    return { ...found, list: found.list.map(listed) };
  });

  // Ids consist of digits. "orders/write-off-number" is another endpoint.
  freight.get('/aggregation-search/api/orders/:id{\\d+}', ({ account, params }) => {
    const { writeOffNumber, ...shown } = findOrder(account, params.id);
    return shown;
  });

  bff.post('/gas-station-bff/api/site-order/order-label', ({ account, body }) => {
    const found = selectOrders(ordersOf(account, body.siteId), body);
    return [...new Set(found.map(({ siteGoodsType }) => siteGoodsType))];
  });

  mall.post('/site/api/business/site/orders/goods-category', ({ account, body }) =>
    distinct(findOrders(account, body), 'categoryId').map((one) => ({
      ...pick(one, 'categoryId', 'categoryCode', 'categoryName', 'firstCategoryName'),
      id: newId(),
    })),
  );

  mall.post('/site/api/business/site/orders/goods-sku-data', ({ account, body }) =>
    distinct(selectOrders(ordersOf(account, body.siteId), body), 'goodsSkuId').map((one) =>
      pick(one, 'goodsSkuId', 'goodsSpuName', 'goodsSkuArgsName'),
    ),
  );

  return { all, findOrders, findOrder, ordersAt, ordersOf };
}

/** Removes the fields that only the details contain. */
function listed(order: Order) {
  const { writeOffNumber, ownerUserName, ownerUserPhone, userPayTime, refundApplyTime, refundTime, ...rest } =
    order;
  const { refundReason, remark, platformAllowanceToSiteAmount, ...shown } = rest;
  return shown;
}

function copy(order: Order, number: number): Order {
  const orderTime = timestamp(new Date(Date.now() - number * 60_000));
  return {
    ...order,
    id: newId(),
    orderCode: `${order.orderCode}${number}`,
    orderTime,
    createTime: orderTime,
  };
}

const distinct = (orders: readonly Order[], key: 'categoryId' | 'goodsSkuId') => [
  ...new Map(orders.map((order) => [order[key], order])).values(),
];
