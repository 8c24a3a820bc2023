import { compareStructural, makeAutoObservable, reaction } from 'mobx';
import { ChosenFreightRoute } from '#common/freightRoutes/ChosenFreightRoute.ts';
import { followChanges } from '#common/request/followChanges.ts';
import { dayText } from '#kv_component_library/dateTime.ts';
import { MapOverlayController } from '#kv_component_library/map/MapOverlayController.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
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
  fetchSiteCooperatives,
  fetchVicinityResources,
  fetchVicinityTrucks,
  siteVicinity,
  type Vicinity,
} from './api.ts';
import type { Radius } from './models.ts';
import { LatestNotices } from './notices/LatestNotices.ts';

const told = { refusal: '服务器异常，稍后重试' };

/** How the site stands at one glance. The big map shares radius and freight route with it. */
export class HomeController {
  readonly mapOverlay = new MapOverlayController();
  radius: Radius = 50;
  /** What the map and the figures are about: the first one near the site, until the user chooses. */
  readonly freight = new ChosenFreightRoute(
    (...question) => fetchNearbyRoutePage(this.vicinity, ...question),
    () => this.#followChoice(),
  );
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
  readonly nearestRoutes = new Loaded(() => fetchNearestRoutes(this.vicinity));
  readonly ranking = new Loaded(fetchRanking, told);
  readonly orgConfigs = new Loaded(fetchOrgConfigs);
  // These belong to the chosen route.
  readonly trucks = new Loaded((pid: string) => fetchVicinityTrucks(this.vicinity, pid), told);
  readonly cooperatives = new Loaded(fetchSiteCooperatives);
  readonly plannedTrajectories = new Loaded(fetchPlannedTrajectories, told);
  readonly latestNotices: LatestNotices;
  /** The user has come anew and chosen no route since: an answer that is on its way doesn't undo a choice. */
  #wantsNearest = true;
  /** The `pid` of the route to which trucks, way and cooperations belong. */
  #pid: string | null | undefined;

  constructor(readonly route: Route) {
    this.latestNotices = new LatestNotices(route);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    const showNearest = () => this.#showNearest();
    this.route.add(reaction(() => this.nearestRoutes.data, showNearest, { fireImmediately: true }));
    this.route.add(followChanges(['offer'], () => void this.#replacePrices()));
    this.route.add(followChanges(['order'], () => void this.todayCounts.load()));
    this.route.add(
      reaction(
        () => dayText(today()),
        () => this.#beginDay(),
      ),
    );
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

  /** As far as is known, the site doesn't cooperate with the route that is shown. */
  get mayApply(): boolean {
    return !this.freight.route || !this.cooperatives.data?.length;
  }

  /** Whenever the user comes to the tab: what is known stays in sight until the new answers are there. */
  enter(): void {
    this.#wantsNearest = true;
    void this.load();
    void this.latestNotices.load();
  }

  /** Each answer shows when it is there. */
  async load(): Promise<void> {
    const site = this.site.load();
    // All else is asked in its name.
    if (!ownSiteId()) await site;
    const asked = this.centre;
    void this.todayCounts.load();
    void this.goods.load();
    if (this.#wantsNearest) void this.nearestRoutes.load();
    void this.resources.load();
    void this.ranking.load();
    void this.orgConfigs.load();
    await site;
    // The platform has moved the site: what was asked lies around its old place.
    if (!compareStructural(asked, this.centre)) await this.load();
  }

  /** Yesterday's figures are none of today's, also as long as no network tells those. */
  #beginDay(): void {
    this.todayCounts.data = undefined;
    const { data } = this.goods;
    const sku = data?.defaultSiteGoodsSkus;
    if (sku) this.goods.data = { ...data, defaultSiteGoodsSkus: { ...sku, salesVolume: Number.NaN } };
  }

  #showNearest(): void {
    const { data } = this.nearestRoutes;
    if (!data || !this.#wantsNearest) return;
    this.freight.begin(data[0] ?? null);
    this.#loadForRoute(this.trucks, this.cooperatives);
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
    if (radius !== this.radius) this.freight.count = null;
    this.radius = radius;
    this.recenter();
    // What was known is of another area.
    for (const answer of [this.resources, this.trucks]) answer.forget();
    void this.resources.load();
    this.#loadForRoute(this.trucks);
  }

  #followChoice(): void {
    const { route } = this.freight;
    this.#wantsNearest = false;
    this.#loadForRoute(this.trucks, this.plannedTrajectories, this.cooperatives);
    if (route) this.resourcePanelExpanded = route.showFlag ?? false;
    else void this.load();
  }

  /** On the big map, another radius means another area. */
  showArea(): void {
    this.#wantsNearest = false;
    this.freight.begin(null);
    this.#loadForRoute();
  }

  /** What is known of another route doesn't stay. */
  #loadForRoute(...answers: Loaded<unknown, [pid: string]>[]): void {
    const pid = this.freight.route?.pid;
    if (pid !== this.#pid) {
      for (const answer of [this.trucks, this.cooperatives, this.plannedTrajectories]) answer.forget();
    }
    this.#pid = pid;
    if (pid) for (const answer of answers) void answer.load(pid);
  }
}

async function loadTodayCounts() {
  const answer = await countTodayOrders();
  if (answer?.ok) await saveSiteScore(answer.data.siteShopPoints ?? '');
  return answer;
}
