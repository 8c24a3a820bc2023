import { sumOf } from '../amounts.ts';
import { timestamp } from '../timestamp.ts';
import type { Order } from './newOrder.ts';
import { selectOrders } from './selectOrders.ts';

/** Returns how much was sold today in litres or kg, for one kind of goods or for all energy. */
export function soldToday(orders: readonly Order[], goodsSkuId?: string): number {
  const beginTime = `${timestamp().slice(0, 10)} 00:00:00`;
  return sumOf(
    selectOrders(orders, { state: 'paid', siteGoodsType: 'energy', goodsSkuId, beginTime }),
    'goodsNum',
  );
}
