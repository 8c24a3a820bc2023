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

/** How the site stands at one glance. The big map shares radius and freight route with it. */
export class HomeController {
  readonly mapOverlay = new MapOverlayController();
  radius: Radius = 50;
  /** What the map and the figures are about: the first one near the site, until the user chooses. */
  readonly freight = new ChosenFreightRoute(
    (...request) => fetchNearbyRoutePage(this.vicinity, ...request),
    () => this.#onRouteChosen(),
  );
  deliveriesShown = true;
  trucksShown = true;
  resourcePanelExpanded = false;
  /** The list of routes offers all of them, too: the user has asked for the area as a whole. */
  offersArea = false;

  readonly site = new Query('site', refreshSite);
  readonly todayCounts = new Query('order', loadTodayCounts);
  /** The prices of the site and its neighbours, and its sales of today; without an id, the service chooses the goods. */
  readonly goods = new Query(['offer', 'order'], (goodsSkuId?: string | null) =>
    fetchHomeSiteGoodsInfo(this.vicinity, goodsSkuId),
  );
  readonly resources = new Query('untagged', () => fetchVicinityResources(this.vicinity), plainBusyToast);
  /** The one that the user has chosen, as it is by now; else those of which the first one shows. */
  readonly routes = new Query('untagged', () => {
    const { isUserSelected, route } = this.freight;
    const chosen = isUserSelected && route?.routeId;
    return chosen ? fetchRoute(this.vicinity, chosen) : fetchNearestRoutes(this.vicinity);
  });
  readonly ranking = new Query('untagged', fetchRanking, plainBusyToast);
  readonly orgConfigs = new Query('untagged', fetchOrgConfigs);
  // These belong to the route, and are asked for anew after it.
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
  /** The `pid` of the route to which trucks, way and cooperations belong. */
  #pid: string | null | undefined;

  constructor(readonly route: Route) {
    this.latestNotices = new LatestNotices(route);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    const selectRoute = () => this.#selectRoute();
    this.route.onDispose(reaction(() => this.routes.state, selectRoute, { fireImmediately: true }));
    // Without the new prices, those that the site has just changed mustn't stay in sight.
    let isChanged = false;
    this.route.onDispose(watchInvalidation('offer', () => (isChanged = true)));
    const clearOldPrices = () => {
      if (isChanged && this.goods.state === 'failed') this.goods.data = undefined;
      isChanged &&= this.goods.isStale;
    };
    this.route.onDispose(reaction(() => this.goods.state, clearOldPrices));
    const beginDay = () => this.#beginDay();
    this.route.onDispose(reaction(() => dayText(today()), beginDay));
    // When the platform has moved the site, all that is known lies around its old place.
    this.route.onDispose(reaction(() => this.centre, this.load, { equals: compareStructural }));
  }

  get centre() {
    return siteVicinity().centre;
  }

  get vicinity(): Vicinity {
    return { centre: this.centre, radius: this.radius };
  }

  /** As far as is known, the site doesn't cooperate with the route that is shown. */
  get mayApply(): boolean {
    return !this.freight.route || !this.cooperatives.data?.length;
  }

  /** Whenever the user comes to the tab: what is known stays in sight until the new answers are there. */
  onTabShown(): void {
    this.freight.isUserSelected = false;
    void this.load();
    void this.latestNotices.load();
  }

  /** Each answer shows when it is there. */
  async load(): Promise<void> {
    const site = this.site.load();
    // All else is asked in its name.
    if (!ownSiteId()) await site;
    void this.todayCounts.load();
    void this.goods.load();
    if (!this.freight.isUserSelected) void this.routes.load();
    this.#loadResources();
    void this.ranking.load();
    void this.orgConfigs.load();
  }

  /** Yesterday's figures are none of today's, also as long as no network tells those. */
  #beginDay(): void {
    this.todayCounts.data = undefined;
    const { data } = this.goods;
    const sku = data?.defaultSiteGoodsSkus;
    if (sku) this.goods.data = { ...data, defaultSiteGoodsSkus: { ...sku, salesVolume: Number.NaN } };
  }

  /** One that the service doesn't name any more stays as it was. */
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

  /** Who has tapped other goods still sees the old ones when the service refuses. */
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

  /** The map shows the site again, and how far around it the home looks. */
  recenter(): void {
    this.mapOverlay.setCircleAndZoom({ centre: this.centre, radius: this.radius * 1000 }, 0);
  }

  selectRadius(radius: Radius): void {
    if (radius !== this.radius) this.freight.count = null;
    this.radius = radius;
    this.recenter();
    // What was known is of another area.
    for (const query of [this.resources, this.trucks]) query.reset();
    this.#loadResources();
    this.#loadForRoute(this.trucks);
  }

  /** Those of a site that nobody knows can't be told. */
  #loadResources(): void {
    if (ownSiteId()) void this.resources.load();
  }

  #onRouteChosen(): void {
    const { route } = this.freight;
    this.#loadForRoute(this.trucks, this.plannedTrajectories, this.cooperatives);
    if (route) this.resourcePanelExpanded = route.showFlag ?? false;
    else void this.load();
  }

  /** On the big map, another radius means another area. */
  showArea(): void {
    this.offersArea = true;
    this.freight.preselect(null);
    this.freight.isUserSelected = true;
    this.#loadForRoute();
  }

  /** What is known of another route doesn't stay. */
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
