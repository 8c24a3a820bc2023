/*
 * Answers queries for data sets, chosen by the number in the request. The ranking is put together
 * anew for each request, because it includes today's sales. The old orders are generated once at
 * setup and then only filtered and paged.
 */
import { ApiError } from '../ApiError.ts';
import { rounded } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import { customerFor } from '../drivers.ts';
import { soldToday } from '../orders/soldToday.ts';
import { page } from '../page.ts';
import { fields } from '../services.ts';
import { day, timestamp } from '../timestamp.ts';
import { orders } from './orders.ts';
import { sites } from './sites.ts';

/** Results of the data service: 46 is the ranking of sites, 47 contains the orders of the former system. */
export function dataSets({ data, use }: Platform) {
  const { ordersAt } = use(orders);
  const { ownSite, station } = use(sites);
  // The generator is defined further down as a constant. That works because this line runs only
  // when the function is called, after the module has loaded.
  const history = historyOrders();

  /** The sites with the most redeemed orders. Today's sales of the demo site are added to its number. */
  const ranking = () => [
    { distributionName: '西安国际港务区重卡能源综合服务站', sold: 486_300, rankFluctuation: 0, img: '' },
    {
      distributionName: station.siteName,
      sold: 452_100 + Math.round(soldToday(ordersAt(station.id))),
      rankFluctuation: 2,
      img: station.pictureFirst,
    },
    { distributionName: '泾渭物流园能源站', sold: 398_750, rankFluctuation: -1, img: '' },
  ];

  data.post('/dataphin/dataList', ({ account, body }) => {
    if (body.id === 46) {
      // A missing or non-numeric limit becomes NaN, for which `slice` returns an empty list.
      const first = ranking().slice(0, Number(body.limit));
      // The rank is the position in the list, so `ranking` has to list the sites in order.
      return first.map(({ sold, ...site }, index) => ({
        ...site,
        goodsNumTotal: String(sold),
        goodsNumTotalRank: index + 1,
      }));
    }
    if (body.id !== 47) throw new ApiError('数据集不存在');
    // Dates are compared as text. Without limits, '' sorts before every date and '9' after every
    // date that starts with 2. Both limits are inclusive.
    const { distributionId, startTime = '', endTime = '9' } = fields(body.paramMap);
    // The old orders belong to the demo site, so other sites get an empty list.
    if (ownSite(account, distributionId) !== station) return [];
    const found = history.filter(({ createTime }) => {
      const date = createTime.slice(0, 10);
      return date >= String(startTime) && date <= String(endTime);
    });
    // The data service uses other names for the page fields, and its clients get the bare list
    // without totals.
    return page(found, { pageNum: body.page, pageSize: body.limit }).list;
  });
}

/** The newest come first. Their `state` is a text for the user. */
const historyOrders = () =>
  Array.from({ length: 34 }, (_, number) => {
    const isGas = number % 4 === 3;
    const unitPrice = isGas ? 4.65 : 7.15;
    // Spreads the quantities between 80 and 269. Order 1 has 80 + 53 = 133.
    const goodsNum = 80 + ((number * 53) % 190);
    // Rounded to cents: order 1 costs 133 × 7.15 = 950.95. Its reduction is 10 + 1 = 11, so 939.95
    // is paid.
    const shouldAmount = Math.round(unitPrice * 100 * goodsNum) / 100;
    const totalMinus = number % 3 === 0 ? 0 : 10 + number;
    // The newest order is 400 days old and each further one three days older, up to 499 days.
    const ordered = Date.now() - (400 + number * 3) * day;
    const { truckNumber, userPhone } = customerFor(isGas ? 'LNG' : 'CY', number);
    return {
      orderCode: `LS${80_000_418 - number * 7}`,
      truckNumber,
      phone: userPhone,
      goodsName: isGas ? 'LNG' : '柴油',
      unitPrice,
      goodsNum,
      shouldAmount,
      actualAmount: rounded(shouldAmount - totalMinus),
      totalMinus,
      createTime: timestamp(new Date(ordered)),
      payTime: timestamp(new Date(ordered + 60_000)),
      state: number % 9 === 4 ? '已取消' : '已核销',
    };
  });
