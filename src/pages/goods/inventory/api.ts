import { DomainName } from '#common/environment.ts';
import { orEmpty } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { checkListed } from '#common/request/checkListed.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { ensureOnline, getRequest, postChange, postRequest } from '#common/request/request.ts';
import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { userName } from '#common/session/userName.ts';
import { sleep } from '#common/sleep.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { fetchGoodsCategories } from '#pages/goods/api.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { type NewPurchase, OilPurchaseRecord, OilPurchaseTotal, StockChangeRecord } from './models.ts';

const service = DomainName.marketCenter;

/**
 * Returns the platform's id for diesel, or "" if it has none. All purchases are of diesel, and new ones must
 * contain this id.
 */
export async function fetchDieselId() {
  const response = await fetchGoodsCategories();
  if (!response?.ok) return response;
  const diesel = response.data.list.findLast(({ categoryCode }) => categoryCode === 'CY');
  return { ...response, data: diesel?.id ?? '' };
}

/** Time in ms after which purchases are requested without their category. */
const timeoutMs = 2000;

/** Returns the id for requests that can do without it, or "" if it isn't available soon. */
export async function findDieselId(): Promise<string> {
  const response = await Promise.race([withoutErrorToast(fetchDieselId), sleep(timeoutMs)]);
  return response?.ok ? response.data : '';
}

export const fetchOilPurchaseRecords = (categoryId: string, { pageNum, pageSize }: PageParams) =>
  postRequest(
    path`/site/api/page/condition/sites/${ownSiteId()}/purchase-oil`,
    { id: ownSiteId(), categoryId, pageNum, pageSize },
    { service, data: pageOf(OilPurchaseRecord) },
  );

export const fetchOilPurchaseTotal = () =>
  getRequest(path`/site/api/sites/${ownSiteId()}/purchase-oil/total`, {
    service,
    content: HttpContent.xWwwFormUrlEncoded,
    data: orEmpty(OilPurchaseTotal),
  });

/** Checks whether the purchase has been added. */
export const checkPurchaseAdded = (purchase: NewPurchase) =>
  checkListed(
    (page) => fetchOilPurchaseRecords('', page),
    (record) =>
      record.purchaseTime === purchase.purchaseTime &&
      record.purchaseNum === Number(purchase.purchaseNum) &&
      record.purchaseAmount === Number(purchase.purchaseAmount) &&
      record.purchasePicture === purchase.purchasePicture,
  );

/** `earlierRequest` is the form's request for the diesel id. */
export async function addOilPurchaseRecord(
  purchase: NewPurchase,
  earlierRequest: ReturnType<typeof fetchDieselId>,
) {
  if (!(await ensureOnline())) return null;
  const known = await earlierRequest;
  const diesel = known?.ok ? known : await fetchDieselId();
  if (!diesel?.ok) return diesel;
  return postChange(
    path`/site/api/sites/${ownSiteId()}/purchase-oil`,
    {
      id: mainAccount().bizAccountId,
      operator: userName.read(),
      categoryId: diesel.data,
      ...purchase,
      siteId: ownSiteId(),
    },
    {
      service,
      invalidates: 'stock',
      entityKey: JSON.stringify(purchase),
      checkApplied: checkPurchaseAdded(purchase),
    },
  );
}

export interface StockFilter {
  /** "yyyy-MM-dd HH:mm:ss", or "" for no limit. */
  startTime: string;
  endTime: string;
  /** "" for all categories. Undefined for packages, which have none. */
  categoryId?: string;
}

const records = pageOf(StockChangeRecord);

export const fetchStockChangeRecords = (
  { categoryId, ...range }: StockFilter,
  { pageNum, pageSize }: PageParams,
) =>
  postRequest(
    path`/site/api/page/condition/sites/${ownSiteId()}/stock-detail/site-mall-goods-skus`,
    {
      siteId: ownSiteId(),
      ...range,
      pageNum,
      pageSize,
      ...(categoryId !== undefined && { categoryIdList: categoryId ? [categoryId] : [] }),
    },
    {
      service: DomainName.mallCenter,
      // For packages, the service returns the records of all goods and doesn't mark those of packages. So show none.
      data: categoryId === undefined ? { read: () => records.read({ list: [] }) } : records,
    },
  );
