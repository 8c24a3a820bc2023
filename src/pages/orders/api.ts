import { DomainName } from '#common/environment.ts';
import { listOf, model, nested, text } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { decodeLongList, longListOf } from '#common/request/decodeLongList.ts';
import { path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest, putRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { dayText, formatDateTime } from '#kv_component_library/dateTime.ts';
import type { PageQuery } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { excelExport } from './excelExport.ts';
import {
  ChainOrderGoodsOption,
  GoodsCategory,
  HistoryOrderItem,
  OrderCountStatistics,
  OrderDetailModel,
  type OrderKind,
  OrderListItem,
  OrderReview,
  type OrderState,
  OrderStatisticsDetail,
  PledgeRouteSummary,
  ReviewLabelCount,
  WriteOffOrder,
} from './models.ts';
import { exportQuery, listQuery, type OrderFilter, searchQuery, siteKeys } from './orderQuery.ts';

const orderPath = '/aggregation-search/api/page/condition/orders';

export const queryOrderPage = (filter: OrderFilter, page: PageQuery, showLoading: boolean) =>
  postRequest(orderPath, listQuery(ownSiteId(), filter, page), { data: pageOf(OrderListItem), showLoading });

/** All orders of this kind, category and goods that match the text, at once: that can be thousands. */
export const searchOrders = (filter: OrderFilter, searched: string) =>
  postRequest(orderPath, searchQuery(ownSiteId(), filter, searched), {
    decode: decodeLongList,
    data: nested(model('FoundOrders', { list: longListOf(OrderListItem) })),
  });

/** Answers the file id of a spreadsheet with all orders that the filter lets through. */
export const requestOrderExport = (filter: OrderFilter) =>
  postRequest(
    '/management-bff/api/business-manage/export-excel',
    excelExport(orderPath, exportQuery(ownSiteId(), filter)),
    { service: DomainName.bffCenter, data: text },
  );

export const fetchOrderDetail = (orderId: string, showLoading = true) =>
  getRequest(path`/aggregation-search/api/orders/${orderId}`, {
    data: nested(OrderDetailModel),
    showLoading,
  });

/** The order that waits behind a driver's code. */
export const fetchWriteOffOrder = (writeOffNumber: string) =>
  getRequest('/aggregation-search/api/orders/write-off-number', {
    query: { siteId: ownSiteId(), writeOffNumber },
    data: nested(WriteOffOrder),
  });

/** The goods have been handed over. */
export const writeOffOrder = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/write-off?siteId=${ownSiteId()}`, undefined, {
    service: DomainName.mallCenter,
  });

/** Calls off goods that nobody has fetched yet; the driver gets the money back. */
export const requestOrderCancel = (orderId: string, reason: string) =>
  putRequest(
    path`/site/api/orders/${orderId}/refund?reason=${reason}&refundUserId=${mainAccount().bizAccountId}`,
    { id: orderId },
    { service: DomainName.mallCenter },
  );

/** Gives back the money for energy that was paid and handed over. */
export const requestRefund = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/refund?refundChannel=SUPPLIER`, undefined, {
    service: DomainName.mallCenter,
  });

/** Agrees to the refund for which a driver has asked. */
export const requestRefundConfirm = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/refund-confirm?refundChannel=SUPPLIER`, undefined, {
    service: DomainName.mallCenter,
  });

/** Turns down the refund for which a driver has asked. */
export const requestRefundCancel = (orderId: string) =>
  putRequest(path`/site/api/orders/${orderId}/refund-cancel`, undefined, { service: DomainName.mallCenter });

/** The kinds of which the site has orders. */
export const queryOrderLabels = (status: readonly OrderState[]) =>
  postRequest(
    '/gas-station-bff/api/site-order/order-label',
    { siteId: ownSiteId(), status },
    { service: DomainName.bffCenter, data: listOf(text), showLoading: false },
  );

export const fetchOrderGoodsCategories = (siteGoodsType: OrderKind, status: readonly OrderState[]) =>
  postRequest(
    '/site/api/business/site/orders/goods-category',
    { ...siteKeys(siteGoodsType, ownSiteId()), status, siteGoodsType },
    { service: DomainName.mallCenter, data: listOf(GoodsCategory), showLoading: false },
  );

export const fetchOrderedGoodsSkus = (siteGoodsType: OrderKind, status: readonly OrderState[]) =>
  postRequest(
    '/site/api/business/site/orders/goods-sku-data',
    // Here the site is the site, whatever the kind.
    { siteId: ownSiteId(), status, siteGoodsType },
    { service: DomainName.mallCenter, data: listOf(ChainOrderGoodsOption), showLoading: false },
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
    { service: DomainName.bffCenter, data: nested(OrderCountStatistics), showLoading: false },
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
    data: nested(OrderStatisticsDetail),
    showLoading: false,
  });

/** Orders from before the platform had sites, from the first day to the last; null for no limit. */
export const queryHistoryOrders = (
  firstDay: Date | null,
  lastDay: Date | null,
  { pageNum, pageSize }: PageQuery,
  showLoading: boolean,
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
    { service: DomainName.dataCenter, data: listOf(HistoryOrderItem), showLoading },
  );

/** All transports near the site whose freight it may advance. */
export const fetchPledgeWaybills = (showLoading: boolean) =>
  postRequest(
    '/site/api/condition/route/pledge-waybills',
    { routeId: '', shipperId: '', siteId: ownSiteId() },
    { service: DomainName.mallCenter, data: nested(PledgeRouteSummary), showLoading },
  );

export const fetchOrderReviews = ({ pageNum, pageSize }: PageQuery, showLoading: boolean) =>
  postRequest(
    '/site/api/page/condition/orders/reviews',
    { needQueryImageFlag: true, siteId: ownSiteId(), pageNum, pageSize },
    { service: DomainName.marketCenter, data: pageOf(OrderReview), showLoading },
  );

/** What drivers praise or blame, and how often. */
export const fetchReviewLabelCounts = () =>
  postRequest(
    '/site/api/count/orders/reviews-label',
    { siteId: ownSiteId() },
    { service: DomainName.marketCenter, data: listOf(ReviewLabelCount), showLoading: false },
  );
