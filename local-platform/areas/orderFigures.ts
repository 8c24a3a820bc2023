import { sumOf } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import { ranking } from '../market/ranking.ts';
import { historyOrders } from '../orders/historyOrders.ts';
import { orderStatistics, soldToday } from '../orders/orderStatistics.ts';
import { selectOrders } from '../orders/selectOrders.ts';
import { page } from '../page.ts';
import { Refusal } from '../Refusal.ts';
import { fields } from '../services.ts';
import { orders } from './orders.ts';
import { reviews } from './reviews.ts';
import { sites } from './sites.ts';

/** What the orders of a site come to, and how it stands among others. */
export function orderFigures({ bff, data, freight, use }: Platform) {
  const { ordersAt, ordersOf } = use(orders);
  const { pointsOf } = use(reviews);
  const { ownSite, station } = use(sites);
  const history = historyOrders();

  bff.post('/gas-station-bff/api/count/orders', '0', ({ account, body }) => {
    const own = ordersOf(account, body.siteId);
    return {
      ...orderStatistics(selectOrders(own, body)),
      siteShopPoints: pointsOf(String(body.siteId)),
      existsSiteAdvanceFlag: own.some(({ advanceType }) => advanceType),
    };
  });

  freight.get('/aggregation-search/api/orders/statistics/detail', '0', ({ account, query }) => {
    const found = selectOrders(ordersOf(account, query.siteId), { ...query, state: 'paid' });
    const advanced = found.filter(({ advanceType }) => advanceType);
    const others = found.filter(({ advanceType }) => !advanceType);
    return {
      ...orderStatistics(found),
      waybillPledgeSiteAdvanceToSiteAmount: sumOf(advanced, 'siteConfirmPrice'),
      waybillPledgeSiteAdvanceOrderCount: advanced.length,
      otherAdvanceToSiteAmount: sumOf(others, 'siteConfirmPrice'),
      otherAdvanceOrderCount: others.length,
    };
  });

  // 46 is the ranking of the sites, 47 their orders from before the platform had sites.
  data.post('/dataphin/dataList', '0', ({ account, body }) => {
    if (body.id === 46) return ranking(station, soldToday(ordersAt(station.id))).slice(0, Number(body.limit));
    if (body.id !== 47) throw new Refusal('数据集不存在');
    const { distributionId, startTime = '', endTime = '9' } = fields(body.paramMap);
    if (ownSite(account, distributionId) !== station) return [];
    const found = history.filter(({ createTime }) => {
      const day = createTime.slice(0, 10);
      return day >= String(startTime) && day <= String(endTime);
    });
    return page(found, { pageNum: body.page, pageSize: body.limit }).list;
  });
}
