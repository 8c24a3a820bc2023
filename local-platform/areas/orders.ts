import type { Platform } from '../createPlatform.ts';
import { supplySeeds } from '../goods/supplySeeds.ts';
import { ranking } from '../market/ranking.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { historyOrders } from '../orders/historyOrders.ts';
import type { Order, OrderState } from '../orders/newOrder.ts';
import { orderNotices } from '../orders/orderNotices.ts';
import { orderReviews } from '../orders/orderReviews.ts';
import { orderRows } from '../orders/orderRows.ts';
import { orderSeeds } from '../orders/orderSeeds.ts';
import { orderStatistics, sumOf } from '../orders/orderStatistics.ts';
import { pledgeRoutes, pledgeSums } from '../orders/pledgeRoutes.ts';
import { selectOrders } from '../orders/selectOrders.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import { Refusal } from '../Refusal.ts';
import { type Fields, fields } from '../services.ts';
import { spreadsheet } from '../spreadsheet.ts';
import { timestamp } from '../timestamp.ts';
import { accounts } from './accounts.ts';
import { catalogue } from './catalogue.ts';
import { earnings } from './earnings.ts';
import { files } from './files.ts';
import { shopGoods } from './shopGoods.ts';
import { siteGoods } from './siteGoods.ts';
import { type Site, sites } from './sites.ts';

/** A search for this finds 10,000 orders, to see how the app bears them. */
const tenThousand = '一万';

// biome-ignore format: a list of keys, not one line each
const writeOffKeys = [
  'id', 'siteGoodsType', 'ownerUserName', 'ownerUserPhone', 'userName', 'userPhone', 'truckNumber',
  'storeAvatar', 'storeName', 'siteGoodsSkuMainPicture', 'siteGoodsSkuName', 'firstCategoryName',
  'categoryName', 'goodsSkuData', 'unitPrice', 'goodsUnit', 'goodsNum', 'siteProfitPrice', 'laborPrice',
  'orderCode', 'orderTime', 'siteConfirmPrice', 'siteTotalDiscount',
] as const;

/** What a test has drivers order at the site of 13800000001, for the whole platform to see. */
export interface NewOrders {
  /** 1 when left out. */
  count?: number;
  /** "energy" when left out. */
  siteGoodsType?: Order['siteGoodsType'];
}

const whyNotWrittenOff: Partial<Record<OrderState, string>> = {
  paid: '该订单已核销，请勿重复核销',
  cancel: '该订单已取消，无法核销',
  wait_market_confirm: '该订单正在申请退款，无法核销',
  refund: '该订单已退款，无法核销',
};

/**
 * The sites' orders. To the owner 13800000001 drivers show the numbers 88000001 (energy), 88000002 (shop goods)
 * and 88000003 (supply-chain goods); 88000009 has been used, 88000006 belongs to the site of 13800000006.
 */
export function orders({ app, isBusy, bff, data, freight, mall, use }: Platform) {
  const { person } = use(accounts);
  const { addFile } = use(files);
  const { earn, giveBack } = use(earnings);
  const { onSale, handOver, enterSales } = use(shopGoods);
  const { siteOf } = use(sites);

  const siteIdOf = (order: Order) => order.siteId || order.pickupSiteId;

  const demoSite = siteOf(person('13800000001').bizAccountId) as Site;
  const station = demoSite.id;
  const shop = siteOf(person('13800000006').bizAccountId)?.id ?? '';
  const pictures: string[] = [];
  const addPicture = (svg: string) => {
    const id = addFile(new Blob([svg], { type: 'image/svg+xml' }));
    pictures.push(id);
    return id;
  };
  const supplied = supplySeeds(use(catalogue).categories, addPicture);
  const energy = use(siteGoods).goodsOf(station);
  const seeds = orderSeeds(station, shop, energy, onSale, supplied, addPicture);
  /** Of one site and kind, the newest come first. */
  const all = seeds.orders;
  enterSales(all);
  const { tellPaid, tellReturned, tellWrittenOff, keepHistory } = orderNotices(use);
  keepHistory(all);
  const reviews = orderReviews(all, pictures.slice(0, 4));
  const history = historyOrders();
  const routes = pledgeRoutes();
  let many: Order[] = [];
  let lastArrival = Date.now();

  function arrive(site: string, siteGoodsType?: unknown) {
    const order = seeds.orderNow(site, siteGoodsType);
    if (order) {
      all.unshift(order);
      tellPaid(order);
    }
    lastArrival = Date.now();
  }

  app.post('/platform/control/new-orders', async (c) => {
    const { count = 1, siteGoodsType = 'energy' }: NewOrders = await c.req.json();
    for (let i = 0; i < count; i++) arrive(station, siteGoodsType);
    return c.body(null, 204);
  });

  const ordersAt = (siteId: unknown) => all.filter((order) => siteIdOf(order) === siteId);

  /** All orders of a site, for its own people only. */
  function ordersOf(account: Account, siteId: unknown) {
    const own = siteOf(account.mainBizAccountId)?.id;
    if (!own || siteId !== own) throw new Refusal('无权查看该站点的订单');
    // While nobody looks, none pile up.
    if (isBusy && Date.now() - lastArrival > 20_000) arrive(own);
    return ordersAt(siteId);
  }

  /** What an order list asks for: goods of others by `pickupSiteId`, the site's own by `siteId`. */
  function find(account: Account, query: Fields) {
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

  function order(account: Account, id?: string) {
    const found = [...all, ...many].find((one) => one.id === id);
    if (!found || siteIdOf(found) !== siteOf(account.mainBizAccountId)?.id) throw new Refusal('订单不存在');
    return found;
  }

  function move(order: Order, from: OrderState, to: OrderState, changes: Partial<Order>) {
    if (order.state !== from) throw new Refusal('订单状态已变化，请刷新后重试');
    Object.assign(order, { state: to, ...changes });
    if (to === 'cancel' || to === 'refund') tellReturned(order);
  }

  freight.post('/aggregation-search/api/page/condition/orders', '0', ({ account, body }) => {
    // Only a search may ask for more at once than other lists.
    const found = page(find(account, body), body, body.siteParam ? 10_000 : undefined);
    return { ...found, list: found.list.map(listed) };
  });

  freight.get('/aggregation-search/api/orders/write-off-number', '0', ({ account, query }) => {
    ordersOf(account, query.siteId);
    const found = all.find(({ writeOffNumber }) => writeOffNumber === query.writeOffNumber);
    if (!found) throw new Refusal('核销码不存在，请核对后重试');
    if (siteIdOf(found) !== query.siteId) throw new Refusal('该订单不属于本站点，无法核销');
    const reason = whyNotWrittenOff[found.state];
    if (reason) throw new Refusal(reason);
    return pick(found, ...writeOffKeys);
  });

  freight.get('/aggregation-search/api/orders/:id', '0', ({ account, params }) => {
    const { writeOffNumber, ...shown } = order(account, params.id);
    return shown;
  });

  mall.put('/site/api/orders/:id/write-off', '0', ({ account, params, query }) => {
    const written = order(account, params.id);
    if (siteIdOf(written) !== query.siteId) throw new Refusal('该订单不属于本站点，无法核销');
    const reason = whyNotWrittenOff[written.state];
    if (reason) throw new Refusal(reason);
    move(written, 'waiting_write_off', 'paid', { payTime: timestamp() });
    handOver(written, 'SALE');
    earn(account.mainBizAccountId, written);
    tellWrittenOff(written, account);
  });

  mall.put('/site/api/orders/:id/refund', '0', ({ account, params, query, body }) => {
    const returned = order(account, params.id);
    const now = timestamp();
    if (query.refundChannel === 'SUPPLIER') {
      if (!siteOf(account.mainBizAccountId)?.allowOrderRefund || returned.siteGoodsType !== 'energy') {
        throw new Refusal('当前订单不可退款，请联系客服处理');
      }
      const changes = { refundReason: '站点发起退款', refundApplyTime: now, refundTime: now };
      move(returned, 'paid', 'refund', changes);
      return giveBack(account.mainBizAccountId, returned);
    }
    const isComplete =
      query.reason && query.refundUserId === account.mainBizAccountId && body.id === params.id;
    if (!isComplete || returned.categoryCode !== 'JCZ') throw new Refusal('该订单不支持取消');
    move(returned, 'waiting_write_off', 'cancel', { refundReason: query.reason, refundTime: now });
  });

  mall.put('/site/api/orders/:id/refund-confirm', '0', ({ account, params }) => {
    const returned = order(account, params.id);
    move(returned, 'wait_market_confirm', 'refund', { refundTime: timestamp() });
    handOver(returned, 'REFUND');
    giveBack(account.mainBizAccountId, returned);
  });

  mall.put('/site/api/orders/:id/refund-cancel', '0', ({ account, params }) => {
    const changes = { refundApplyTime: null, refundReason: null, remark: null };
    move(order(account, params.id), 'wait_market_confirm', 'paid', changes);
  });

  bff.post('/gas-station-bff/api/site-order/order-label', '0', ({ account, body }) => {
    const found = selectOrders(ordersOf(account, body.siteId), body);
    return [...new Set(found.map(({ siteGoodsType }) => siteGoodsType))];
  });

  bff.post('/gas-station-bff/api/count/orders', '0', ({ account, body }) => {
    const own = ordersOf(account, body.siteId);
    const ratings = reviews.filter(({ siteId }) => siteId === body.siteId).map(({ review }) => review.rating);
    const points = ratings.reduce((sum, rating) => sum + Number(rating), 0) / ratings.length;
    return {
      ...orderStatistics(selectOrders(own, body)),
      siteShopPoints: ratings.length ? points.toFixed(1) : null,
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

  mall.post('/site/api/business/site/orders/goods-category', '0', ({ account, body }) =>
    distinct(find(account, body), 'categoryId').map((one) => ({
      ...pick(one, 'categoryId', 'categoryCode', 'categoryName', 'firstCategoryName'),
      id: newId(),
    })),
  );

  mall.post('/site/api/business/site/orders/goods-sku-data', '0', ({ account, body }) =>
    distinct(selectOrders(ordersOf(account, body.siteId), body), 'goodsSkuId').map((one) =>
      pick(one, 'goodsSkuId', 'goodsSpuName', 'goodsSkuArgsName'),
    ),
  );

  bff.post('/management-bff/api/business-manage/export-excel', '0', ({ account, body }) => {
    const param = fields(body.param);
    const found = find(account, param);
    const byStatus = [param.status].flat().flatMap((state) => found.filter((one) => one.state === state));
    const rows = orderRows(body.columnList, byStatus, new Set(all.flatMap(Object.keys)));
    const type = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';
    return addFile(new Blob([spreadsheet(rows)], { type }));
  });

  data.post('/dataphin/dataList', '0', ({ account, body }) => {
    if (body.id === 46) return ranking(demoSite, soldToday(station)).slice(0, Number(body.limit));
    if (body.id !== 47) throw new Refusal('数据集不存在');
    const { distributionId, startTime = '', endTime = '9' } = fields(body.paramMap);
    ordersOf(account, distributionId);
    const found = history.filter(({ createTime }) => {
      const day = createTime.slice(0, 10);
      return distributionId === station && day >= String(startTime) && day <= String(endTime);
    });
    return page(found, { pageNum: body.page, pageSize: body.limit }).list;
  });

  mall.post('/site/api/condition/route/pledge-waybills', '0', ({ account, body }) => {
    ordersOf(account, body.siteId);
    const routeList = routes.filter(
      ({ routeId, shipperId }) =>
        (!body.routeId || routeId === body.routeId) && (!body.shipperId || shipperId === body.shipperId),
    );
    return { ...pledgeSums(routeList), routeList };
  });

  mall.post('/site/api/page/condition/orders/reviews', '0', ({ account, body }) => {
    ordersOf(account, body.siteId);
    const own = reviews.filter(({ siteId }) => siteId === body.siteId).map(({ review }) => review);
    return page(own, body);
  });

  mall.post('/site/api/count/orders/reviews-label', '0', ({ account, body }) => {
    ordersOf(account, body.siteId);
    const tags = reviews.filter(({ siteId }) => siteId === body.siteId).flatMap((one) => [...one.tags]);
    return [...new Set(tags)].map((tagName) => ({
      tagId: newId(),
      tagName,
      tagNum: tags.filter((tag) => tag === tagName).length,
    }));
  });

  /** Litres or kg that a site has written off today; of one kind of goods, or of all its energy. */
  function soldToday(siteId: string, goodsSkuId?: string) {
    const beginTime = `${timestamp().slice(0, 10)} 00:00:00`;
    const query = { state: 'paid', siteGoodsType: 'energy', goodsSkuId, beginTime };
    return sumOf(selectOrders(ordersAt(siteId), query), 'goodsNum');
  }

  return { supplied, station, ordersAt, soldToday };
}

/** The list leaves out what only the details show. */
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
