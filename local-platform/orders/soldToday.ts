import { sumOf } from '../amounts.ts';
import { timestamp } from '../timestamp.ts';
import type { Order } from './newOrder.ts';
import { selectOrders } from './selectOrders.ts';

/** Litres or kg that have been written off today; of one kind of goods, or of all energy. */
export function soldToday(orders: readonly Order[], goodsSkuId?: string): number {
  const beginTime = `${timestamp().slice(0, 10)} 00:00:00`;
  return sumOf(
    selectOrders(orders, { state: 'paid', siteGoodsType: 'energy', goodsSkuId, beginTime }),
    'goodsNum',
  );
}
