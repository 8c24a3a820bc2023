import { DomainName } from '#common/environment.ts';
import { anything, listOf, nullable, orEmpty, required, text } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest, putRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { dayText, formatDateTime } from '#kv_component_library/dateTime.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { excelExport } from './excelExport.ts';
import {
  ChainOrderGoodsOption,
  HistoryOrderItem,
  OrderCountStatistics,
  OrderDetailModel,
  OrderedCategory,
  OrderListItem,
  type OrderState,
  OrderStatisticsDetail,
  WriteOffOrder,
} from './models.ts';
import { exportQuery, listQuery, type OrderFilter, searchQuery, siteKeys } from './orderQuery.ts';

const orderPath = '/aggregation-search/api/page/condition/orders';

export const queryOrderPage = (filter: OrderFilter, page: PageParams) =>
  postRequest(orderPath, listQuery(ownSiteId(), filter, page), { data: pageOf(OrderListItem) });

/**
 * All orders of this kind, category and goods that match the text, at once. That can be thousands: who shows one reads
 * it as an `OrderListItem`.
 */
export const searchOrders = (filter: OrderFilter, searched: string) =>
  postRequest(orderPath, searchQuery(ownSiteId(), filter, searched), {
    data: pageOf(required(anything)),
  });

/** Answers the file id of a spreadsheet with all orders that the filter lets through. */
export const requestOrderExport = (filter: OrderFilter) =>
  postRequest(
    '/management-bff/api/business-manage/export-excel',
    excelExport(orderPath, exportQuery(ownSiteId(), filter)),
    { service: DomainName.bffCenter, isStrictCode: true, data: text },
  );

export const fetchOrderDetail = (orderId: string) =>
  getRequest(path`/aggregation-search/api/orders/${orderId}`, {
    data: nullable(OrderDetailModel),
  });

/** The order that waits behind a driver's code. */
export const fetchWriteOffOrder = (writeOffNumber: string) =>
  getRequest('/aggregation-search/api/orders/write-off-number', {
    query: { siteId: ownSiteId(), writeOffNumber },
    data: nullable(WriteOffOrder),
  });

/** An order brings money and takes stock. */
const orderTags = ['order', 'money', 'stock'] as const;

/** After a lost answer the order itself tells whether it has changed. */
const hasState = (orderId: string, state: OrderState) =>
  fetchAndCheck(
    () => fetchOrderDetail(orderId),
    (order) => order?.state === state,
  );

/** The goods have been handed over. */
export const writeOffOrder = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/write-off?siteId=${ownSiteId()}`, undefined, {
    service: DomainName.mallCenter,
    invalidates: orderTags,
    entityKey: orderId,
    checkApplied: hasState(orderId, 'paid'),
  });

/** Calls off goods that nobody has fetched yet; the driver gets the money back. */
export const requestOrderCancel = (orderId: string, reason: string) =>
  putRequest(
    path`/site/api/orders/${orderId}/refund?reason=${reason}&refundUserId=${mainAccount().bizAccountId}`,
    { id: orderId },
    {
      service: DomainName.mallCenter,
      invalidates: orderTags,
      entityKey: orderId,
      checkApplied: hasState(orderId, 'cancel'),
    },
  );

/** Gives back the money for energy that was paid and handed over. */
export const requestRefund = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/refund?refundChannel=SUPPLIER`, undefined, {
    service: DomainName.mallCenter,
    invalidates: orderTags,
    entityKey: orderId,
    checkApplied: hasState(orderId, 'refund'),
  });

/** Agrees to the refund for which a driver has asked. */
export const requestRefundConfirm = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/refund-confirm?refundChannel=SUPPLIER`, undefined, {
    service: DomainName.mallCenter,
    invalidates: orderTags,
    entityKey: orderId,
    checkApplied: hasState(orderId, 'refund'),
  });

/** Turns down the refund for which a driver has asked. */
export const requestRefundCancel = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/refund-cancel`, undefined, {
    service: DomainName.mallCenter,
    invalidates: orderTags,
    entityKey: orderId,
    checkApplied: hasState(orderId, 'paid'),
  });

/** The kinds of which the site has orders. */
export const queryOrderLabels = (status: readonly OrderState[]) =>
  postRequest(
    '/gas-station-bff/api/site-order/order-label',
    { siteId: ownSiteId(), status },
    { service: DomainName.bffCenter, data: listOf(text) },
  );

export const fetchOrderGoodsCategories = ({ siteGoodsType, status }: OrderFilter) =>
  postRequest(
    '/site/api/business/site/orders/goods-category',
    { ...siteKeys(siteGoodsType, ownSiteId()), status, siteGoodsType },
    { service: DomainName.mallCenter, data: listOf(OrderedCategory) },
  );

export const fetchOrderedGoodsSkus = ({ siteGoodsType, status }: OrderFilter) =>
  postRequest(
    '/site/api/business/site/orders/goods-sku-data',
    // Here the site is the site, whatever the kind.
    { siteId: ownSiteId(), status, siteGoodsType },
    { service: DomainName.mallCenter, data: listOf(ChainOrderGoodsOption) },
  );

/** The figures above the order list: always of energy. */
export const countOrders = ({
  status,
  beginTime,
  endTime,
  goodsSkuId,
}: Pick<OrderFilter, 'status' | 'beginTime' | 'endTime' | 'goodsSkuId'>) =>
  postRequest(
    '/gas-station-bff/api/count/orders',
    { siteId: ownSiteId(), status, beginTime, endTime, goodsSkuId, siteGoodsType: 'energy' },
    { service: DomainName.bffCenter, data: orEmpty(OrderCountStatistics) },
  );

/** From the first day to the last, both whole; null for no limit. */
export const fetchOrderStatisticsDetail = (firstDay: Date | null, lastDay: Date | null) =>
  getRequest('/aggregation-search/api/orders/statistics/detail', {
    query: {
      siteId: ownSiteId(),
      beginTime: formatDateTime(firstDay, 'yyyy-MM-dd 00:00:00'),
      endTime: formatDateTime(lastDay, 'yyyy-MM-dd 23:59:59'),
      siteGoodsType: 'energy',
    },
    data: orEmpty(OrderStatisticsDetail),
  });

/** Orders from before the platform had sites, from the first day to the last; null for no limit. */
export const queryHistoryOrders = (
  firstDay: Date | null,
  lastDay: Date | null,
  { pageNum, pageSize }: PageParams,
) =>
  postRequest(
    '/dataphin/dataList',
    {
      id: 47,
      limit: pageSize,
      page: pageNum,
      paramMap: {
        distributionId: ownSiteId(),
        ...(firstDay && { startTime: dayText(firstDay) }),
        ...(lastDay && { endTime: dayText(lastDay) }),
      },
    },
    { service: DomainName.dataCenter, data: listOf(HistoryOrderItem) },
  );
