import { compareStructural, makeAutoObservable, reaction } from 'mobx';
import { ChosenFreightRoute } from '#common/freightRoutes/ChosenFreightRoute.ts';
import { dayText } from '#kv_component_library/dateTime.ts';
import { MapOverlayController } from '#kv_component_library/map/MapOverlayController.ts';
import { watchInvalidation } from '#kv_component_library/navigation/invalidation.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { loadWithLoading } from '#kv_component_library/state/loadWithLoading.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { today } from '#kv_component_library/today.ts';
import { fetchOrgConfigs } from '#pages/finance/api.ts';
import { ownSiteId, refreshSite } from '#pages/site/api.ts';
import { saveSiteScore } from '#pages/site/models.ts';
import {
  countTodayOrders,
  fetchHomeSiteGoodsInfo,
  fetchNearbyRoutePage,
  fetchNearestRoutes,
  fetchPlannedTrajectories,
  fetchRanking,
  fetchRoute,
  fetchSiteCooperatives,
  fetchVicinityResources,
  fetchVicinityTrucks,
  siteVicinity,
  type Vicinity,
} from './api.ts';
import type { Radius } from './models.ts';
import { LatestNotices } from './notices/LatestNotices.ts';

const busyText = '服务器异常，稍后重试';
const plainBusyToast = { errorMessage: busyText, isPlainToast: true };

/** State of the home page. The big map uses its radius and its freight route. */
export class HomeController {
  readonly mapOverlay = new MapOverlayController();
  radius: Radius = 50;
  /** The route shown on the map and in the figures. By default, the first one near the site. */
  readonly freight = new ChosenFreightRoute(
    (...request) => fetchNearbyRoutePage(this.vicinity, ...request),
    () => this.#onRouteChosen(),
  );
  deliveriesShown = true;
  trucksShown = true;
  resourcePanelExpanded = false;
  /**
   * Whether the list of routes contains an option for all routes. True after the user has selected the whole
   * area.
   */
  offersArea = false;

  readonly site = new Query('site', refreshSite);
  readonly todayCounts = new Query('order', loadTodayCounts);
  /**
   * The prices of the site and its neighbours, and the site's sales of today. Without an id, the service
   * selects the goods.
   */
  readonly goods = new Query(['offer', 'order'], (goodsSkuId?: string | null) =>
    fetchHomeSiteGoodsInfo(this.vicinity, goodsSkuId),
  );
  readonly resources = new Query('untagged', () => fetchVicinityResources(this.vicinity), plainBusyToast);
  /**
   * The route that the user has selected, with its current data. Otherwise the nearest routes, of which the
   * first is shown.
   */
  readonly routes = new Query('untagged', () => {
    const { isUserSelected, route } = this.freight;
    const chosen = isUserSelected && route?.routeId;
    return chosen ? fetchRoute(this.vicinity, chosen) : fetchNearestRoutes(this.vicinity);
  });
  readonly ranking = new Query('untagged', fetchRanking, plainBusyToast);
  readonly orgConfigs = new Query('untagged', fetchOrgConfigs);
  // These belong to the route and are reloaded after it.
  readonly trucks = new Query('untagged', (pid: string) => fetchVicinityTrucks(this.vicinity, pid), {
    ...plainBusyToast,
    isNeverStale: true,
  });
  readonly cooperatives = new Query('untagged', fetchSiteCooperatives, { isNeverStale: true });
  readonly plannedTrajectories = new Query('untagged', fetchPlannedTrajectories, {
    ...plainBusyToast,
    isNeverStale: true,
  });
  readonly latestNotices: LatestNotices;
  /** The `pid` of the route to which the loaded trucks, trajectories and cooperations belong. */
  #pid: string | null | undefined;

  constructor(readonly route: Route) {
    this.latestNotices = new LatestNotices(route);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    const selectRoute = () => this.#selectRoute();
    this.route.onDispose(reaction(() => this.routes.state, selectRoute, { fireImmediately: true }));
    // If the site has just changed its prices and the new ones can't be loaded, don't keep showing the old ones.
    let isChanged = false;
    this.route.onDispose(watchInvalidation('offer', () => (isChanged = true)));
    const clearOldPrices = () => {
      if (isChanged && this.goods.state === 'failed') this.goods.data = undefined;
      isChanged &&= this.goods.isStale;
    };
    this.route.onDispose(reaction(() => this.goods.state, clearOldPrices));
    const beginDay = () => this.#beginDay();
    this.route.onDispose(reaction(() => dayText(today()), beginDay));
    // If the platform has moved the site, all data belongs to its old position.
    this.route.onDispose(reaction(() => this.centre, this.load, { equals: compareStructural }));
  }

  get centre() {
    return siteVicinity().centre;
  }

  get vicinity(): Vicinity {
    return { centre: this.centre, radius: this.radius };
  }

  /** Whether the site can apply for a cooperation with the current route, because none is known. */
  get mayApply(): boolean {
    return !this.freight.route || !this.cooperatives.data?.length;
  }

  /** Called when the user switches to the tab. Old data stays visible until the responses arrive. */
  onTabShown(): void {
    this.freight.isUserSelected = false;
    void this.load();
    void this.latestNotices.load();
  }

  /** Loads everything. Each part appears when its response arrives. */
  async load(): Promise<void> {
    const site = this.site.load();
    // The other requests need the id of the site.
    if (!ownSiteId()) await site;
    void this.todayCounts.load();
    void this.goods.load();
    if (!this.freight.isUserSelected) void this.routes.load();
    this.#loadResources();
    void this.ranking.load();
    void this.orgConfigs.load();
  }

  /** Clears yesterday's figures when a new day starts, even if today's can't be loaded yet. */
  #beginDay(): void {
    this.todayCounts.data = undefined;
    const { data } = this.goods;
    const sku = data?.defaultSiteGoodsSkus;
    if (sku) this.goods.data = { ...data, defaultSiteGoodsSkus: { ...sku, salesVolume: Number.NaN } };
  }

  /**
   * Updates the shown route from the loaded ones. A selected route that the service no longer returns stays
   * unchanged.
   */
  #selectRoute(): void {
    const { freight } = this;
    const { data, state } = this.routes;
    if (!data || state === 'loading') return;
    const newest = (state === 'idle' && data[0]) || null;
    if (!freight.isUserSelected) {
      if (newest || !freight.isKnown) freight.preselect(newest);
    } else if (newest && newest.routeId === freight.route?.routeId) freight.route = newest;
    this.#loadForRoute(this.trucks, this.cooperatives);
    if (freight.isUserSelected) this.#loadForRoute(this.plannedTrajectories);
  }

  /** Loads the prices of other goods. If that fails, the old ones stay. */
  async selectGoods(goodsSkuId: string | null | undefined): Promise<void> {
    await loadWithLoading(this.route, this.goods, busyText, goodsSkuId);
  }

  toggleDeliveries(): void {
    this.deliveriesShown = !this.deliveriesShown;
  }

  toggleTrucks(): void {
    this.trucksShown = !this.trucksShown;
  }

  toggleResourcePanel(): void {
    this.resourcePanelExpanded = !this.resourcePanelExpanded;
  }

  /** Moves the map to the site, with a zoom that fits the radius. */
  recenter(): void {
    this.mapOverlay.setCircleAndZoom({ centre: this.centre, radius: this.radius * 1000 }, 0);
  }

  selectRadius(radius: Radius): void {
    if (radius !== this.radius) this.freight.count = null;
    this.radius = radius;
    this.recenter();
    // The loaded data belongs to another area.
    for (const query of [this.resources, this.trucks]) query.reset();
    this.#loadResources();
    this.#loadForRoute(this.trucks);
  }

  /** Without a site, there is nothing to load. */
  #loadResources(): void {
    if (ownSiteId()) void this.resources.load();
  }

  #onRouteChosen(): void {
    const { route } = this.freight;
    this.#loadForRoute(this.trucks, this.plannedTrajectories, this.cooperatives);
    if (route) this.resourcePanelExpanded = route.showFlag ?? false;
    else void this.load();
  }

  /** Shows all routes in the area. Called when the user changes the radius on the big map. */
  showArea(): void {
    this.offersArea = true;
    this.freight.preselect(null);
    this.freight.isUserSelected = true;
    this.#loadForRoute();
  }

  /** Loads these queries for the current route, and drops data of another route. */
  #loadForRoute(...queries: Query<unknown, [pid: string]>[]): void {
    const pid = this.freight.route?.pid;
    if (pid !== this.#pid) {
      for (const query of [this.trucks, this.cooperatives, this.plannedTrajectories]) query.reset();
    }
    this.#pid = pid;
    if (pid) for (const query of queries) void query.load(pid);
  }
}

async function loadTodayCounts() {
  const response = await countTodayOrders();
  if (response?.ok) await saveSiteScore(response.data.siteShopPoints ?? '');
  return response;
}
