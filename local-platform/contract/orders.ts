import { array, literal, number, record, strictObject, string, union, type ZodRawShape } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import { date, either, emptyText, id, noValue, page, text, time } from './shapes.ts';

/** In this order: paid by the driver, redeemed, cancelled, refund requested by the driver, refunded. */
const state = literal(['waiting_write_off', 'paid', 'cancel', 'wait_market_confirm', 'refund']);
const status = array(state).min(1);

/** Goods of the platform belong to no site. `pickupSiteId` says where the driver collects them. */
const siteOf = {
  siteGoods: { siteGoodsType: literal(['energy', 'single']), siteId: id, pickupSiteId: emptyText },
  platformGoods: { siteGoodsType: literal('supplier_product'), siteId: emptyText, pickupSiteId: id },
};
const atSite = (fields: ZodRawShape) =>
  either({ ...siteOf.siteGoods, ...fields }, { ...siteOf.platformGoods, ...fields });

/** As in "2024-5-7 00:00:00". Only one endpoint wants it so. */
const unpaddedTime = string().regex(/^\d{4}-[1-9]\d?-[1-9]\d? \d\d:\d\d:\d\d$/);
/** "" means without a limit. */
const period = { beginTime: time.or(emptyText), endTime: time.or(emptyText) };
const filter = {
  status,
  goodsSkuId: id.or(emptyText),
  categoryId: union([id, emptyText, noValue]),
  filterWaitPayingCancel: literal(true),
};

/** A column of a spreadsheet. The service converts the field `column` of each order. */
const column = strictObject({
  title: text,
  column: text,
  command: literal(['DATE_TIME_FORMAT', 'REPLACE']).optional(),
  /** The format of "DATE_TIME_FORMAT". */
  value: text.optional(),
  /** The texts of "REPLACE". */
  replaceMap: record(string(), text).optional(),
  /** A script that the service runs for each order. `map` has its fields, `rest` is the result. */
  jsFunction: text.optional(),
});

/** Orders, from the list to the refund. */
export const orders: Endpoints = {
  'POST /freight/aggregation-search/api/page/condition/orders': {
    body: union([
      atSite({ ...filter, ...period, ...page, orderByOrderTime: literal(true) }),
      // The search returns everything at once.
      atSite({
        ...filter,
        ...page,
        /** The searched text, like `siteGoodsSkuName`. Matches plates, phone numbers and order numbers. */
        siteParam: string(),
        siteGoodsSkuName: string(),
        orderByOrderTime: literal(true),
      }),
    ]),
  },
  'GET /freight/aggregation-search/api/orders/:id': {},
  // Returns the file id of a spreadsheet with the orders.
  'POST /bff/management-bff/api/business-manage/export-excel': {
    body: {
      apiPath: text,
      columnList: array(column).min(1),
      fileName: literal('订单导出'),
      webPath: literal('订单导出'),
      param: atSite({ ...filter, ...period, ...page, orderByStatus: literal(true) }),
      syncEd: literal(false),
    },
  },

  // Finds an order by the code that the driver shows.
  'GET /freight/aggregation-search/api/orders/write-off-number': {
    query: { siteId: id, writeOffNumber: text },
  },
  // Redeems it.
  'PUT /mall/site/api/orders/:id/write-off': { query: { siteId: id } },
  // With a reason and a body, cancels an order that isn't redeemed yet. Otherwise, refunds a redeemed one.
  'PUT /mall/site/api/orders/:id/refund': {
    query: either({ reason: text, refundUserId: id }, { refundChannel: literal('SUPPLIER') }),
    body: union([strictObject({ id }), noValue]),
  },
  // Accepts a driver's request for a refund.
  'PUT /mall/site/api/orders/:id/refund-confirm': { query: { refundChannel: literal('SUPPLIER') } },
  // Declines it.
  'PUT /mall/site/api/orders/:id/refund-cancel': {},

  // Numbers and sums: of today for the home page, of the filtered orders for their list.
  'POST /bff/gas-station-bff/api/count/orders': {
    body: either(
      { siteId: id, state: literal('paid'), beginTime: unpaddedTime, endTime: unpaddedTime },
      { siteId: id, status, ...period, goodsSkuId: id.or(emptyText), siteGoodsType: literal('energy') },
    ),
  },
  // The same and more, for the page with the statistics.
  'GET /freight/aggregation-search/api/orders/statistics/detail': {
    query: {
      siteId: id,
      beginTime: period.beginTime.optional(),
      endTime: period.endTime.optional(),
      siteGoodsType: literal('energy'),
    },
  },
  // The options of the filters: kinds, categories and goods that the orders contain.
  'POST /bff/gas-station-bff/api/site-order/order-label': { body: { siteId: id, status } },
  'POST /mall/site/api/business/site/orders/goods-category': { body: atSite({ status }) },
  'POST /mall/site/api/business/site/orders/goods-sku-data': {
    body: { siteId: id, status, siteGoodsType: literal(['energy', 'single', 'supplier_product']) },
  },

  // Returns waybills near the site whose freight money drivers can spend there before it is due.
  'POST /mall/site/api/condition/route/pledge-waybills': {
    body: { routeId: id.or(emptyText), shipperId: id.or(emptyText), siteId: id },
  },

  'POST /mall/site/api/page/condition/orders/reviews': {
    body: { needQueryImageFlag: literal(true), siteId: id, ...page },
  },
  'POST /mall/site/api/count/orders/reviews-label': { body: { siteId: id } },

  // Reports: 46 ranks the sites by their sales, 47 lists a site's orders of earlier years.
  'POST /data/dataphin/dataList': {
    body: either(
      { id: literal(46), limit: literal(3), page: literal(1), paramMap: strictObject({}) },
      {
        id: literal(47),
        limit: literal(10),
        page: number().int().min(1),
        paramMap: strictObject({ distributionId: id, startTime: date.optional(), endTime: date.optional() }),
      },
    ),
  },
};
