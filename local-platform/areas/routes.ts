/*
 * Answers map and list requests about freight routes and records the sites' applications to
 * cooperate. Most requests pass through `near`, which measures the distance from a place, drops
 * routes beyond the radius and sorts the rest. `row` then adds the caller's own cooperation. The
 * route objects are shared by all requests, and their `cooperations` and `applicants` are keyed by
 * the site's id. Distances are in kilometres, but a requested radius is in metres.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { page } from '../page.ts';
import { distanceTo, type FreightRoute, figures, freightRoutes } from '../routes/freightRoutes.ts';
import { distanceBetween } from '../routes/ways.ts';
import type { Fields } from '../services.ts';
import { sites } from './sites.ts';

/**
 * The `data` endpoint for lists filters and answers with these labels, while the `bff` one uses
 * the keys.
 */
const chineseDeliveryTypes = { afoot: '正在发货', soon: '即将发货', history: '历史发货' };
const plates = ['陕A', '陕K', '晋M', '甘L', '豫C', '陕E', '鲁H', '冀B'];

/** The freight routes with their deliveries, and the sites that cooperate with them. */
export function routes({ bff, data, use }: Platform) {
  const { siteOf, ownSite, station } = use(sites);
  const all = freightRoutes();

  // Gives the demo site one route of each cooperation type, so that every role can be seen.
  all[3]?.cooperations.set(station.id, 'RECOMMEND');
  all[5]?.cooperations.set(station.id, 'EXCLUSIVE');
  all[8]?.cooperations.set(station.id, 'ACTIVITY');

  /** Finds a route by either of its ids. */
  const find = (id: unknown) => all.filter(({ pid, routeId }) => id === pid || id === routeId);

  /** Returns the routes around a place, the nearest first. */
  const near = ({ lon, lat, radius }: Fields) =>
    all
      .map((route) => ({ route, distance: distanceTo([Number(lon), Number(lat)], route) }))
      .filter(({ distance }) => distance * 1000 <= Number(radius))
      .sort((one, other) => one.distance - other.distance);

  /** Returns a route in the format of the lists. */
  function row({ route, distance }: { route: FreightRoute; distance: number }, account: Account) {
    // An account without a site gets an id that no route knows, so its rows show no cooperation.
    const site = siteOf(account.mainBizAccountId)?.id ?? '';
    const cooperativeType = route.cooperations.get(site) ?? '';
    return {
      ...route.shown,
      pid: route.pid,
      routeId: route.routeId,
      deliveryType: route.deliveryType,
      distance: `${distance.toFixed(1)}km`,
      isCooperative: cooperativeType !== '',
      cooperativeType,
    };
  }

  bff.post('/gas-station-bff/api/market/top/site-roote-page', ({ account, body }) => {
    // Filtering comes before paging, so that pages are filled with matching routes only.
    const matching = near(body).filter(
      ({ route }) => route.deliveryType === body.deliveryType && route.routeId !== body.excludeRouteId,
    );
    return page(matching, body).list.map((found) => row(found, account));
  });

  data.get('/api/mall-site/site/route-sift', ({ account, query }) => {
    const { routeId, deliveryType, excludeRouteId } = query;
    // A request for one route must find it at any distance, so the radius becomes infinite.
    // Delivery type and exclusion are then ignored as well.
    const matching = near(routeId ? { ...query, radius: Number.POSITIVE_INFINITY } : query).filter(
      ({ route }) =>
        routeId
          ? route.routeId === routeId
          : chineseDeliveryTypes[route.deliveryType] === deliveryType && route.routeId !== excludeRouteId,
    );
    // The fields after the spread replace those of `row`: the distance loses its unit, "12.3"
    // instead of "12.3km", and the delivery type becomes a label.
    return page(matching, query).list.map((found) => ({
      ...row(found, account),
      distance: found.distance.toFixed(1),
      deliveryType: chineseDeliveryTypes[found.route.deliveryType],
    }));
  });

  data.get('/mall-site/site/vicinity-resource', ({ query }) => {
    const underWay = near(query).filter(({ route }) => route.deliveryType === 'afoot');
    // Converts metres to kilometres for `distanceBetween`: 50000 becomes 50.
    const radius = Number(query.radius) / 1000;
    const deliveries = underWay.flatMap(({ route: { points, routeId } }) =>
      [points[0], points.at(-1)].flatMap((point, place) => {
        // A route can pass nearby while its ends are far away, so each end is checked on its own.
        // An empty array makes `flatMap` drop the point.
        if (!point || distanceBetween(point, [Number(query.lon), Number(query.lat)]) > radius) return [];
        // 1 = loading, 2 = unloading.
        return { kind: place + 1, lon: point[0], lat: point[1], routeId };
      }),
    );
    // The first count is of loading and unloading points, so one route adds up to two. The other
    // is of routes under way, even if neither of their ends is within the radius.
    return {
      deliveries,
      deliveryPointCnt: deliveries.length,
      routeCnt: underWay.length,
      trajectories: underWay.map(({ route }) => trajectoryOf(route)),
    };
  });

  data.get('/mall-site/site/vicinity-route/vicinity-truck', ({ query }) =>
    find(query.pid).flatMap(({ points, truckCnt }) =>
      Array.from({ length: truckCnt }, (_, place) => {
        // Puts each truck in the middle of an equal share of the points. With 100 points and 4
        // trucks, the indexes are 12, 37, 62 and 87.
        const [lon, lat] = points[Math.floor((points.length * (place + 0.5)) / truckCnt)] ?? [0, 0];
        const distance = distanceBetween([lon, lat], [Number(query.lon), Number(query.lat)]);
        // The plate depends only on the truck's place, so it stays the same between requests.
        // Place 0 gives 陕A72310, place 1 陕K72447, and place 8 starts again with 陕A, as 陕A73406.
        const truckNum = `${plates[place % plates.length]}${72_310 + place * 137}`;
        return { distance, lon, lat, truckNum };
      }).filter(({ distance }) => distance * 1000 <= Number(query.radius)),
    ),
  );

  data.get('/route/plan-trajectory/pid', ({ query }) =>
    (query.pids ?? '').split(',').flatMap((pid) => find(pid).map(trajectoryOf)),
  );

  bff.post('/gas-station-bff/api/sites/:siteId/site-cooperatives', ({ account, params, body }) => {
    const { id } = ownSite(account, params.siteId);
    // Without a route id, the answer covers all routes with which the site cooperates.
    const matching = body.routeId ? find(body.routeId) : all;
    return matching.filter(({ cooperations }) => cooperations.has(id)).map(({ pid }) => pid);
  });

  bff.post('/gas-station-bff/api/sites/:siteId/site-cooperative-applys', ({ account, params, body }) => {
    const { id } = ownSite(account, params.siteId);
    const [route] = find(body.routeId);
    if (!route) throw new ApiError('线路不存在或已结束');
    // 'EXCLUSIVE' exists as a role, but a site can't apply for it.
    if (body.cooperativeType !== 'RECOMMEND' && body.cooperativeType !== 'ACTIVITY') {
      throw new ApiError('请选择合作类型');
    }
    const reason = String(body.applyReason ?? '');
    if (!reason || reason.length > 200) throw new ApiError('申请理由须为1至200字');
    if (route.cooperations.has(id)) throw new ApiError('贵站已是该线路的合作站点');
    if (route.applicants.has(id)) throw new ApiError('该线路的合作申请正在审核，请勿重复提交');
    // An application only goes to `applicants`. The site doesn't count as cooperating until
    // `cooperations` has an entry for it.
    route.applicants.add(id);
  });

  return {
    /** Returns the site's role on the first route with which it cooperates. */
    cooperationOf: (siteId: string) =>
      all.map(({ cooperations }) => cooperations.get(siteId)).find((kind) => kind !== undefined),

    routeName: (id: string) => find(id)[0]?.shown.fromToArea,

    /** Returns the totals of all routes around a place. */
    vicinityFigures(place: Fields) {
      // Summarises all routes within the radius, whatever their delivery type.
      const found = near(place).map(({ route }) => route);
      return { ...figures(found), routeCnt: found.length, routeIds: found.map(({ routeId }) => routeId) };
    },
  };
}

/**
 * Writes each point as "longitude,latitude" with five decimals: [108.9, 34.25] becomes
 * "108.90000,34.25000".
 */
const trajectoryOf = ({ pid, points }: FreightRoute) => ({
  pid,
  trajectory: points.map(([lon, lat]) => `${lon.toFixed(5)},${lat.toFixed(5)}`),
});
