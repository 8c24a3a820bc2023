/*
 * Computes the totals that the app shows for a site's orders. Both endpoints get the orders
 * through `ordersOf`, which ties them to the account, narrow them with `selectOrders`, and pass
 * the result to `statisticsOf`. The first adds the site's points and a flag, the second splits the
 * income by whether freight was paid in advance. Nothing is stored, so each request counts again.
 */
import { sumOf } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import type { Order } from '../orders/newOrder.ts';
import { selectOrders } from '../orders/selectOrders.ts';
import { orders } from './orders.ts';
import { reviews } from './reviews.ts';

/** Totals of a site's orders. */
export function orderFigures({ bff, freight, use }: Platform) {
  const { ordersOf } = use(orders);
  const { pointsOf } = use(reviews);

  bff.post('/gas-station-bff/api/count/orders', ({ account, body }) => {
    // Kept apart from the selection, because `existsSiteAdvanceFlag` looks at all orders of the
    // site, even those that the filters of the request exclude.
    const own = ordersOf(account, body.siteId);
    return {
      ...statisticsOf(selectOrders(own, body)),
      siteShopPoints: pointsOf(String(body.siteId)),
      existsSiteAdvanceFlag: own.some(({ advanceType }) => advanceType),
    };
  });

  freight.get('/aggregation-search/api/orders/statistics/detail', ({ account, query }) => {
    // `state` comes after the spread, so it replaces a state in the query: this page counts paid
    // orders only.
    const found = selectOrders(ordersOf(account, query.siteId), { ...query, state: 'paid' });
    // Each order is in exactly one of the two lists, so their counts and amounts add up to those
    // of `found`.
    const advanced = found.filter(({ advanceType }) => advanceType);
    const others = found.filter(({ advanceType }) => !advanceType);
    return {
      ...statisticsOf(found),
      waybillPledgeSiteAdvanceToSiteAmount: sumOf(advanced, 'siteConfirmPrice'),
      waybillPledgeSiteAdvanceOrderCount: advanced.length,
      otherAdvanceToSiteAmount: sumOf(others, 'siteConfirmPrice'),
      otherAdvanceOrderCount: others.length,
    };
  });
}

/** The numbers above the order list and on the page with the details. */
function statisticsOf(orders: readonly Order[]) {
  // The codes become part of the field names in the response, as in `sumCYGoodsNum`. Goods of
  // other categories count towards the amounts and `orderCount`, but have no total here.
  const energies = [
    { categoryCode: 'CY', goodsUnit: 'L' },
    { categoryCode: 'LNG', goodsUnit: 'kg' },
    { categoryCode: 'JC', goodsUnit: 'kg' },
    { categoryCode: 'D', goodsUnit: '度' },
  ].map((energy) => {
    const sold = orders.filter(({ categoryCode }) => categoryCode === energy.categoryCode);
    return { ...energy, total: sumOf(sold, 'goodsNum') };
  });
  // Only a greater total replaces the current one, so the earlier entry wins a tie. With totals of
  // 0, 50, 50 and 0 the result is LNG, and without any orders it is CY with the unit L.
  const most = energies.reduce((one, other) => (other.total > one.total ? other : one));
  return {
    categoryCode: most.categoryCode,
    goodsUnit: most.goodsUnit,
    ...Object.fromEntries(energies.map(({ categoryCode, total }) => [`sum${categoryCode}GoodsNum`, total])),
    orderCount: orders.length,
    // The app calls this 订单总额 (order total): the site's income plus its discounts.
    sumActualAmount: sumOf(orders, 'shouldAmount'),
    sumSiteConfirmPrice: sumOf(orders, 'siteConfirmPrice'),
    sumSiteTotalDiscount: sumOf(orders, 'siteTotalDiscount'),
  };
}
