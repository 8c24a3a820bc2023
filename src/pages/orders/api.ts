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
import { countQuery, exportQuery, listQuery, type OrderFilter, searchQuery, siteKeys } from './orderQuery.ts';

const orderPath = '/aggregation-search/api/page/condition/orders';

export const queryOrderPage = (filter: OrderFilter, page: PageParams) =>
  postRequest(orderPath, listQuery(ownSiteId(), filter, page), { data: pageOf(OrderListItem) });

/**
 * Returns all orders that match the text and the filter's kind, category and goods, on one page. There can be
 * thousands, so they aren't decoded here. Decode an order as `OrderListItem` before showing it.
 */
export const searchOrders = (filter: OrderFilter, searched: string) =>
  postRequest(orderPath, searchQuery(ownSiteId(), filter, searched), {
    data: pageOf(required(anything)),
  });

/** Returns the file id of a spreadsheet with all orders that match the filter. */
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

/** Fetches the order for a driver's redemption code. */
export const fetchWriteOffOrder = (writeOffNumber: string) =>
  getRequest('/aggregation-search/api/orders/write-off-number', {
    query: { siteId: ownSiteId(), writeOffNumber },
    data: nullable(WriteOffOrder),
  });

/** Changing an order also affects money and stock. */
const orderTags = ['order', 'money', 'stock'] as const;

/** Checks with the order itself whether a change was applied. */
const hasState = (orderId: string, state: OrderState) =>
  fetchAndCheck(
    () => fetchOrderDetail(orderId),
    (order) => order?.state === state,
  );

/** Marks the order as redeemed after the goods were handed over. */
export const writeOffOrder = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/write-off?siteId=${ownSiteId()}`, undefined, {
    service: DomainName.mallCenter,
    invalidates: orderTags,
    entityKey: orderId,
    checkApplied: hasState(orderId, 'paid'),
  });

/** Cancels an order for goods that weren't collected yet. The driver gets the money back. */
export const requestOrderCancel = (orderId: string, reason: string) =>
  putRequest(
    path`/site/api/orders/${orderId}/refund`,
    { id: orderId },
    {
      // Not in the path, because that identifies repeated changes, and a retry may have another reason.
      query: { reason, refundUserId: mainAccount().bizAccountId },
      service: DomainName.mallCenter,
      invalidates: orderTags,
      entityKey: orderId,
      checkApplied: hasState(orderId, 'cancel'),
    },
  );

/** Refunds an order for energy that was already handed over. */
export const requestRefund = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/refund?refundChannel=SUPPLIER`, undefined, {
    service: DomainName.mallCenter,
    invalidates: orderTags,
    entityKey: orderId,
    checkApplied: hasState(orderId, 'refund'),
  });

/** Accepts the refund that the driver has requested. */
export const requestRefundConfirm = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/refund-confirm?refundChannel=SUPPLIER`, undefined, {
    service: DomainName.mallCenter,
    invalidates: orderTags,
    entityKey: orderId,
    checkApplied: hasState(orderId, 'refund'),
  });

/** Rejects the refund that the driver has requested. */
export const requestRefundCancel = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/refund-cancel`, undefined, {
    service: DomainName.mallCenter,
    invalidates: orderTags,
    entityKey: orderId,
    checkApplied: hasState(orderId, 'paid'),
  });

/** Returns the kinds of which the site has orders. */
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
    // Unlike other requests, this one uses `siteId` for all kinds.
    { siteId: ownSiteId(), status, siteGoodsType },
    { service: DomainName.mallCenter, data: listOf(ChainOrderGoodsOption) },
  );

/** Fetches the totals shown above the order list. They only include energy. */
export const countOrders = (filter: OrderFilter) =>
  postRequest('/gas-station-bff/api/count/orders', countQuery(ownSiteId(), filter), {
    service: DomainName.bffCenter,
    data: orEmpty(OrderCountStatistics),
  });

/** Fetches the totals from the first to the last day, both included. Null means no limit. */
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

/** Fetches orders of the former system, from the first to the last day. Null means no limit. */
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
