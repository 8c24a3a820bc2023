import { DomainName } from '#common/environment.ts';
import { atLeastOneDecimal } from '#common/format/amounts.ts';
import { type DeliveryType, NearbyRoute } from '#common/freightRoutes/models.ts';
import { listOf, orEmpty, text } from '#common/models/model.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { prefetchable } from '#common/request/prefetchable.ts';
import { getRequest, postRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import type { MapPoint } from '#kv_component_library/map/MapOverlayController.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { today } from '#kv_component_library/today.ts';
import { OrderCountStatistics } from '#pages/orders/models.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { readSiteInfo } from '#pages/site/models.ts';
import {
  MarketMapGoodsInfo,
  pointOf,
  RankingItem,
  RouteTrajectory,
  VicinityResources,
  VicinityTruck,
} from './models.ts';

/** An area around a point, with the radius in km. */
export interface Vicinity {
  centre: MapPoint;
  radius: number;
}

/** Returns the area around the site. It uses the position of the site, not that of the phone. */
export function siteVicinity(): Vicinity {
  const { siteLat: lat = null, siteLon: lon = null } = readSiteInfo() ?? {};
  return { centre: pointOf({ lat, lon }), radius: 50 };
}

export const vicinityBody = ({ centre: { lat, lon }, radius }: Vicinity) => ({
  lat,
  lon,
  radius: radius * 1000,
});

/** In URLs, the service only accepts coordinates with a decimal point: "116.0". */
export const vicinityParams = ({ centre: { lat, lon }, radius }: Vicinity) => ({
  lon: atLeastOneDecimal(lon),
  lat: atLeastOneDecimal(lat),
  radius: radius * 1000,
});

/**
 * Fetches the site's price and those of nearby sites for some goods. Without an id, the service selects the
 * goods.
 */
export const fetchHomeSiteGoodsInfo = prefetchable((vicinity: Vicinity, goodsSkuId?: string | null) =>
  postRequest(
    '/gas-station-bff/api/market/map/site-goods-info',
    {
      ...vicinityBody(vicinity),
      siteId: ownSiteId(),
      userId: mainAccount().bizAccountId,
      ...(goodsSkuId && { goodsSkuId }),
    },
    { service: DomainName.bffCenter, data: orEmpty(MarketMapGoodsInfo) },
  ),
);

/** Fetches the site's income of today. */
export const countTodayOrders = prefetchable(() => {
  const now = today();
  // The service expects no leading zeros here.
  const day = `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`;
  return postRequest(
    '/gas-station-bff/api/count/orders',
    { siteId: ownSiteId(), state: 'paid', beginTime: `${day} 00:00:00`, endTime: `${day} 23:59:59` },
    { service: DomainName.bffCenter, data: orEmpty(OrderCountStatistics) },
  );
});

export const fetchVicinityResources = (vicinity: Vicinity) =>
  getRequest('/mall-site/site/vicinity-resource', {
    service: DomainName.dataCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    query: { ...vicinityParams(vicinity), siteId: ownSiteId() },
    data: orEmpty(VicinityResources),
  });

/** Fetches the trucks on a route. */
export const fetchVicinityTrucks = (vicinity: Vicinity, pid: string) =>
  getRequest('/mall-site/site/vicinity-route/vicinity-truck', {
    service: DomainName.dataCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    query: { ...vicinityParams(vicinity), pid, siteId: ownSiteId() },
    data: listOf(VicinityTruck),
  });

export const fetchNearbyRoutePage = (
  vicinity: Vicinity,
  deliveryType: DeliveryType,
  { pageNum, pageSize }: PageParams,
  /** Id of a route that is already shown and should be left out, or 0. */
  excludeRouteId?: string | 0,
) =>
  postRequest(
    '/gas-station-bff/api/market/top/site-roote-page',
    {
      ...vicinityBody(vicinity),
      deliveryType,
      pageNum,
      pageSize,
      excludeRouteId,
      siteId: ownSiteId(),
      userId: mainAccount().bizAccountId,
    },
    { service: DomainName.bffCenter, data: listOf(NearbyRoute) },
  );

/** Fetches the nearest routes with current deliveries. */
export const fetchNearestRoutes = prefetchable((vicinity: Vicinity) =>
  fetchNearbyRoutePage(vicinity, 'afoot', { pageNum: 1, pageSize: 10 }),
);

/** Returns a list with this route, or an empty list if the route no longer exists. */
export function fetchRoute(vicinity: Vicinity, routeId: string) {
  const { lon, lat } = vicinityParams(vicinity);
  return getRequest('/api/mall-site/site/route-sift', {
    service: DomainName.dataCenter,
    success: '200',
    query: { lon, lat, routeId },
    data: listOf(NearbyRoute),
  });
}

/** Prefetches the data that the home page shows first, while the app starts. */
export function prefetchHome(): void {
  if (!ownSiteId()) return;
  void countTodayOrders.prefetch();
  void fetchHomeSiteGoodsInfo.prefetch(siteVicinity(), undefined);
  void fetchNearestRoutes.prefetch(siteVicinity());
}

/** Returns the `pid`s of the routes with which the site cooperates: all of them, or only the given one. */
export const fetchSiteCooperatives = (routeId: string | null) =>
  postRequest(
    path`/gas-station-bff/api/sites/${ownSiteId()}/site-cooperatives`,
    { siteId: ownSiteId(), routeId },
    { service: DomainName.bffCenter, isStrictCode: true, data: listOf(text) },
  );

export const fetchPlannedTrajectories = (pid: string) =>
  getRequest('/route/plan-trajectory/pid', {
    service: DomainName.dataCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    query: { pids: pid },
    data: listOf(RouteTrajectory),
  });

/** Fetches the sites with the most redeemed orders. */
export const fetchRanking = () =>
  postRequest(
    '/dataphin/dataList',
    { id: 46, limit: 3, page: 1, paramMap: {} },
    { service: DomainName.dataCenter, data: listOf(RankingItem) },
  );
