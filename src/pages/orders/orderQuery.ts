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
  filterWaitPayingCancel: true,
});

/** The filters that apply both to the list and to the statistics above it. */
const filterKeys = ({ status, beginTime, endTime, goodsSkuId }: OrderFilter) => ({
  status,
  beginTime,
  endTime,
  goodsSkuId,
});

/** The statistics only include energy. */
export const countQuery = (siteId: string, filter: OrderFilter) => ({
  ...filterKeys(filter),
  siteId,
  siteGoodsType: 'energy',
});

export const listQuery = (siteId: string, filter: OrderFilter, { pageNum, pageSize }: PageParams) => ({
  ...commonKeys(siteId, filter),
  ...filterKeys(filter),
  categoryId: filter.categoryId,
  pageNum,
  pageSize,
  orderByOrderTime: true,
});

/**
 * Returns plates, phone numbers and order numbers, or parts of them, as the service stores them: "陕a·8k326" becomes
 * "陕A8K326". Other texts, such as names, stay as they are.
 */
function plainNumber(text: string): string {
  // iPhones enclose copied phone numbers in invisible characters (`Cf`).
  const plain = text
    .normalize('NFKC')
    .replace(/[\s·\p{Cf}]/gu, '')
    .toUpperCase();
  return /^(\p{Script=Han}[A-Z])?[A-Z]{0,2}\d[0-9A-Z]*$/u.test(plain) ? plain : text;
}

/** A search includes all times and states, and returns everything on one page. */
export const searchQuery = (siteId: string, filter: OrderFilter, text: string) => ({
  ...commonKeys(siteId, filter),
  status: orderStates,
  goodsSkuId: filter.goodsSkuId,
  categoryId: filter.categoryId ?? '',
  pageNum: 1,
  pageSize: 10_000,
  siteParam: plainNumber(text),
  siteGoodsSkuName: text,
  orderByOrderTime: true,
});

export function exportQuery(siteId: string, filter: OrderFilter) {
  const { orderByOrderTime, ...query } = listQuery(siteId, filter, { pageNum: 1, pageSize: 20 });
  return { ...query, orderByStatus: true };
}
