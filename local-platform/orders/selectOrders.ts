import type { Fields } from '../services.ts';
import type { Order } from './newOrder.ts';

/** Returns the orders that match a query. Empty or missing fields match everything. */
export function selectOrders(orders: readonly Order[], query: Fields): Order[] {
  const { siteGoodsType, goodsSkuId, categoryId, siteParam, siteGoodsSkuName } = query;
  // The home page sends a single `state`, all other pages a list in `status`.
  const states = [query.status ?? query.state].flat();
  const begin = query.beginTime && new Date(String(query.beginTime));
  const end = query.endTime && new Date(String(query.endTime));
  const holds = (texts: string[], word: unknown) => texts.some((text) => text.includes(String(word)));
  return orders.filter((order) => {
    const { orderCode, truckNumber, userName, userPhone } = order;
    const ordered = new Date(order.orderTime);
    return (
      states.includes(order.state) &&
      (!siteGoodsType || order.siteGoodsType === siteGoodsType) &&
      (!goodsSkuId || order.goodsSkuId === goodsSkuId) &&
      (!categoryId || order.categoryId === categoryId) &&
      (!begin || ordered >= begin) &&
      (!end || ordered <= end) &&
      (!siteParam ||
        holds([orderCode, truckNumber, userName, userPhone], siteParam) ||
        holds([order.siteGoodsSkuName], siteGoodsSkuName))
    );
  });
}
