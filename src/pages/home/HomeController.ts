import { compareStructural, makeAutoObservable, observableRef, reaction } from 'mobx';
import { followChanges } from '#common/request/changes.ts';
import { MapOverlayController } from '#kv_component_library/map/MapOverlayController.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import type { PageQuery } from '#kv_component_library/state/PagedListController.ts';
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
  fetchSiteCooperatives,
  fetchVicinityResources,
  fetchVicinityTrucks,
  siteVicinity,
  type Vicinity,
} from './api.ts';
import type { DeliveryType, NearbyRoute, Radius } from './models.ts';
import { LatestNotices } from './notices/LatestNotices.ts';

const told = { refusal: '服务器异常，稍后重试' };

/** How the site stands at one glance. The big map and the choice of a route read and change what is chosen here. */
export class HomeController {
  readonly mapOverlay = new MapOverlayController();
  radius: Radius = 50;
  /** The route that the map and the figures are about; null for all. */
  selectedRoute: NearbyRoute | null = null;
  /** In whose list it was chosen, and stands first. */
  selectedTab: DeliveryType = 'afoot';
  /** The user has chosen it; else it is the first one near the site. */
  isRouteChosen = false;
  /** How many routes there are around the site, once the big map has learned it. */
  routeCount: number | null = null;
  deliveriesShown = true;
  trucksShown = true;
  resourcePanelExpanded = false;

  readonly site = new Loaded(refreshSite);
  readonly todayCounts = new Loaded(loadTodayCounts);
  /** The prices of the site and its neighbours; without an id, for the goods that the service chooses. */
  readonly goods = new Loaded(
    (goodsSkuId?: string | null) => fetchHomeSiteGoodsInfo(this.vicinity, goodsSkuId),
    told,
  );
  readonly resources = new Loaded(() => fetchVicinityResources(this.vicinity), told);
  readonly routes = new Loaded((choice: number) => this.#findRoute(choice));
  readonly ranking = new Loaded(fetchRanking, told);
  readonly orgConfigs = new Loaded(fetchOrgConfigs);
  // These belong to the chosen route.
  readonly trucks = new Loaded((pid: string) => fetchVicinityTrucks(this.vicinity, pid), told);
  readonly cooperatives = new Loaded(fetchSiteCooperatives);
  readonly plannedTrajectories = new Loaded(fetchPlannedTrajectories, told);
  readonly latestNotices: LatestNotices;
  /** Counts the choices of a route: the answer to an earlier question doesn't undo them. */
  #choice = 0;

  constructor(readonly route: Route) {
    this.latestNotices = new LatestNotices(route);
    makeAutoObservable(this, { selectedRoute: observableRef }, { autoBind: true });
  }

  start(): void {
    this.route.add(followChanges(['offer'], () => void this.#replacePrices()));
    this.route.add(followChanges(['order'], () => void this.todayCounts.load()));
    // The page that has closed may have shown newer prices than stand here.
    const reload = () => this.route.isCurrentPage && void this.#reloadPrices();
    this.route.add(reaction(() => appNavigator.currentPage, reload));
  }

  get centre() {
    return siteVicinity().centre;
  }

  get vicinity(): Vicinity {
    return { centre: this.centre, radius: this.radius };
  }

  get allRoutesTitle(): string {
    return this.routeCount === null ? '周边全部线路' : `周边全部线路-${this.routeCount}条`;
  }

  /** As far as is known, the site doesn't cooperate with the route that is shown. */
  get mayApply(): boolean {
    return !this.selectedRoute || !this.cooperatives.data?.length;
  }

  /** Whenever the user comes to the tab: what is known stays in sight until the new answers are there. */
  enter(): void {
    void this.load();
    void this.latestNotices.load();
  }

  /** Each answer shows when it is there. With `allRoutes` none is chosen; else the first one near the site is. */
  async load({ allRoutes = false } = {}): Promise<void> {
    const choice = ++this.#choice;
    const site = this.site.load();
    // All else is asked in its name.
    if (!ownSiteId()) await site;
    const asked = this.centre;
    void this.todayCounts.load();
    void this.goods.load();
    if (!allRoutes) void this.routes.load(choice);
    void this.resources.load();
    void this.ranking.load();
    void this.orgConfigs.load();
    await site;
    // The platform has moved the site: what was asked lies around its old place.
    if (compareStructural(asked, this.centre)) return;
    await this.load({ allRoutes: allRoutes || choice !== this.#choice });
  }

  /** The first one near the site is chosen, unless the user chooses meanwhile. */
  async #findRoute(choice: number) {
    const answer = await fetchNearestRoutes(this.vicinity);
    const first = answer?.ok && answer.data?.[0];
    if (first && choice === this.#choice) {
      this.#select(first);
      void this.#loadForRoute(this.trucks, this.cooperatives);
    }
    return answer;
  }

  /** Of the goods that are shown. */
  #reloadPrices(): Promise<boolean> {
    return this.goods.load(this.goods.data?.defaultSiteGoodsSkus?.goodsSkuId);
  }

  /** The site has changed them: without the new ones, the old ones mustn't stay in sight. */
  async #replacePrices(): Promise<void> {
    await this.#reloadPrices();
    if (this.goods.state === 'failed') this.goods.data = undefined;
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
    this.mapOverlay.setCircleAndZoom({ centre: this.centre, radius: this.radius * 1000 }, 8);
  }

  selectRadius(radius: Radius): void {
    if (radius !== this.radius) this.routeCount = null;
    this.radius = radius;
    this.recenter();
    // What was known is of another area.
    for (const answer of [this.resources, this.trucks]) answer.forget();
    void this.resources.load();
    void this.#loadForRoute(this.trucks);
  }

  /** Those around the site that are under way like this, without the one that is shown already. */
  fetchRoutePage(tab: DeliveryType, query: PageQuery, shown: string | 0) {
    return fetchNearbyRoutePage(this.vicinity, tab, query, shown);
  }

  /** Its trucks, its way and its cooperations follow; answers when they are known. */
  async chooseRoute(route: NearbyRoute, tab: DeliveryType): Promise<void> {
    this.#choice++;
    this.#select(route, tab);
    this.resourcePanelExpanded = route.showFlag ?? false;
    await this.#loadForRoute(this.trucks, this.plannedTrajectories, this.cooperatives);
  }

  /** The area as a whole again. */
  async clearRoute(): Promise<void> {
    this.#select(null);
    await this.load({ allRoutes: true });
  }

  /** On the big map, another radius means another area. */
  showArea(): void {
    this.#choice++;
    this.#select(null);
  }

  /** `tab`: where the user has chosen it. */
  #select(route: NearbyRoute | null, tab?: DeliveryType): void {
    if (route?.pid !== this.selectedRoute?.pid) {
      for (const answer of [this.trucks, this.cooperatives, this.plannedTrajectories]) answer.forget();
    }
    this.selectedRoute = route;
    this.selectedTab = tab ?? 'afoot';
    this.isRouteChosen = tab !== undefined;
  }

  async #loadForRoute(...answers: Loaded<unknown, [pid: string]>[]): Promise<void> {
    const pid = this.selectedRoute?.pid;
    if (pid) await Promise.all(answers.map((answer) => answer.load(pid)));
  }
}

async function loadTodayCounts() {
  const answer = await countTodayOrders();
  if (answer?.ok) await saveSiteScore(answer.data.siteShopPoints ?? '');
  return answer;
}
