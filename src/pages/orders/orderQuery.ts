import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { type OrderKind, type OrderState, orderStates } from './models.ts';

/** The filter above the order list. */
export interface OrderFilter {
  siteGoodsType: OrderKind;
  status: readonly OrderState[];
  /** "yyyy-MM-dd HH:mm:ss", or "" for no limit. */
  beginTime: string;
  endTime: string;
  /** "" for all goods. */
  goodsSkuId: string;
  categoryId: string | null;
}

/** Supply-chain goods belong to other shops, so their orders are found by the site where they are collected. */
export const siteKeys = (kind: OrderKind, siteId: string) =>
  kind === 'supplier_product' ? { siteId: '', pickupSiteId: siteId } : { siteId, pickupSiteId: '' };

const commonKeys = (siteId: string, filter: OrderFilter) => ({
  ...siteKeys(filter.siteGoodsType, siteId),
  siteGoodsType: filter.siteGoodsType,
  goodsSkuId: filter.goodsSkuId,
  filterWaitPayingCancel: true,
});

export const listQuery = (siteId: string, filter: OrderFilter, { pageNum, pageSize }: PageParams) => ({
  ...commonKeys(siteId, filter),
  status: filter.status,
  categoryId: filter.categoryId,
  beginTime: filter.beginTime,
  endTime: filter.endTime,
  pageNum,
  pageSize,
  orderByOrderTime: true,
});

/** A search includes all times and states, and returns everything on one page. */
export const searchQuery = (siteId: string, filter: OrderFilter, text: string) => ({
  ...commonKeys(siteId, filter),
  status: orderStates,
  categoryId: filter.categoryId ?? '',
  pageNum: 1,
  pageSize: 10_000,
  siteParam: text,
  siteGoodsSkuName: text,
  orderByOrderTime: true,
});

export function exportQuery(siteId: string, filter: OrderFilter) {
  const { orderByOrderTime, ...query } = listQuery(siteId, filter, { pageNum: 1, pageSize: 20 });
  return { ...query, orderByStatus: true };
}
