import { DomainName } from '#common/environment.ts';
import { type DeliveryType, deliveryTypes, NearbyRoute } from '#common/freightRoutes/models.ts';
import { listOf, orEmpty } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { deleteRequest, getRequest, postRequest, putRequest } from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import type { SiteGoodsSku } from '#pages/goods/models.ts';
import { type Vicinity, vicinityBody, vicinityParams } from '#pages/home/api.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { BargainPrice, type BargainStatus, MarketingSiteInfo, routeIdsOf } from './models.ts';

const service = DomainName.marketCenter;

export const fetchMarketingSiteInfo = (vicinity: Vicinity, { categoryId, skuId }: SiteGoodsSku) =>
  postRequest(
    '/site/api/business/condition/market/map/marketing-site-info',
    { flag: true, ...vicinityBody(vicinity), siteId: ownSiteId(), categoryId, goodsSkuIds: [skuId] },
    { service, data: orEmpty(MarketingSiteInfo) },
  );

export const fetchRouteSiftPage = (
  vicinity: Vicinity,
  deliveryType: DeliveryType,
  { pageNum, pageSize }: PageParams,
  /** Id of a route that is already shown and should be left out, or 0. */
  excludeRouteId: string | 0,
) =>
  getRequest('/api/mall-site/site/route-sift', {
    service: DomainName.dataCenter,
    success: '200',
    query: {
      ...vicinityParams(vicinity),
      deliveryType: deliveryTypes.find(({ value }) => value === deliveryType)?.label,
      pageSize,
      pageNum,
      excludeRouteId,
    },
    data: listOf(NearbyRoute),
  });

export const fetchBargainPricePage = (status: BargainStatus, query: PageParams) =>
  postRequest(
    '/site/api/page/condition/site-goods-sku-bargain-price',
    { condition: { status, siteId: ownSiteId() }, ...query },
    { service, data: pageOf(BargainPrice) },
  );

export const fetchSiteBargainPrice = (id: string | null) =>
  getRequest(path`/site/api/site-goods-sku-bargain-price/${id}`, {
    service,
    content: HttpContent.xWwwFormUrlEncoded,
    data: BargainPrice,
  });

/** Fetches the special prices of some goods that haven't ended. */
export const fetchOpenBargainPrices = (siteGoodsSkuId: string | null) =>
  postRequest(
    '/site/api/condition/site-goods-sku-bargain-price',
    { siteId: ownSiteId(), status: 'notStart,start', siteGoodsSkuId },
    { service, data: listOf(BargainPrice) },
  );

export interface BargainChange
  extends Pick<
    BargainPrice,
    | 'id'
    | 'status'
    | 'siteBargainPrice'
    | 'siteGoodsSkuId'
    | 'siteBargainEndTime'
    | 'siteBargainStartTime'
    | 'description'
  > {
  routeIds: string[];
}

export const updateSiteBargainPrice = (change: BargainChange) =>
  putRequest(
    '/gas-station-bff/api/site/site-goods-sku-bargain-price',
    { ...change, siteId: ownSiteId() },
    {
      service: DomainName.bffCenter,
      invalidates: 'offer',
      entityKey: change.id ?? '',
      checkApplied: fetchAndCheck(
        () => fetchSiteBargainPrice(change.id),
        (stored) => {
          // Ignore the status, because the service derives it from the period.
          const { status, routeIds, ...expected } = change;
          const isStored = ([key, value]: [string, unknown]) => stored[key as keyof BargainPrice] === value;
          const inOneOrder = (ids: string[]) => [...ids].sort().join();
          return (
            inOneOrder(routeIdsOf(stored)) === inOneOrder(routeIds) &&
            Object.entries(expected).every(isStored)
          );
        },
      ),
    },
  );

/** Ends the special price at once. */
export const deleteSiteBargainPrice = ({ id, siteGoodsSkuId }: BargainPrice) =>
  deleteRequest(
    path`/site/api/site-goods-sku-bargain-price/${id}`,
    { id },
    {
      service,
      content: HttpContent.xWwwFormUrlEncoded,
      invalidates: 'offer',
      checkApplied: fetchAndCheck(
        () => fetchOpenBargainPrices(siteGoodsSkuId),
        (open) => !open.some((one) => one.id === id),
      ),
    },
  );
