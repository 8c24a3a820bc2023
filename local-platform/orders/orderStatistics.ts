import { sumOf } from '../amounts.ts';
import { timestamp } from '../timestamp.ts';
import type { Order } from './newOrder.ts';
import { selectOrders } from './selectOrders.ts';

/** The figures that stand above the order list and in their details. */
export function orderStatistics(orders: readonly Order[]) {
  const energies = [
    { categoryCode: 'CY', goodsUnit: 'L' },
    { categoryCode: 'LNG', goodsUnit: 'kg' },
    { categoryCode: 'JC', goodsUnit: 'kg' },
    { categoryCode: 'D', goodsUnit: '度' },
  ].map((energy) => {
    const sold = orders.filter(({ categoryCode }) => categoryCode === energy.categoryCode);
    return { ...energy, total: sumOf(sold, 'goodsNum') };
  });
  const most = energies.reduce((one, other) => (other.total > one.total ? other : one));
  return {
    categoryCode: most.categoryCode,
    goodsUnit: most.goodsUnit,
    ...Object.fromEntries(energies.map(({ categoryCode, total }) => [`sum${categoryCode}GoodsNum`, total])),
    orderCount: orders.length,
    // The app heads it 订单总额: what the site got and what it let off.
    sumActualAmount: sumOf(orders, 'shouldAmount'),
    sumSiteConfirmPrice: sumOf(orders, 'siteConfirmPrice'),
    sumSiteTotalDiscount: sumOf(orders, 'siteTotalDiscount'),
  };
}

/** Litres or kg that have been written off today; of one kind of goods, or of all energy. */
export function soldToday(orders: readonly Order[], goodsSkuId?: string): number {
  const beginTime = `${timestamp().slice(0, 10)} 00:00:00`;
  return sumOf(
    selectOrders(orders, { state: 'paid', siteGoodsType: 'energy', goodsSkuId, beginTime }),
    'goodsNum',
  );
}
