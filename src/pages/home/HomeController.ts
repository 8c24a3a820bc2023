import { makeAutoObservable, observableRef } from 'mobx';
import { MapOverlayController } from '#kv_component_library/map/MapOverlayController.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { fetchOrgConfigs } from '#pages/finance/api.ts';
import { refreshSite } from '#pages/site/api.ts';
import { readSiteInfo } from '#pages/site/models.ts';
import {
  countTodayOrders,
  fetchHomeSiteGoodsInfo,
  fetchNearbyRoutePage,
  fetchPlannedTrajectories,
  fetchRanking,
  fetchSiteCooperatives,
  fetchVicinityResources,
  fetchVicinityTrucks,
  type Vicinity,
} from './api.ts';
import { type DeliveryType, type NearbyRoute, type PeripheralSite, pointOf, type Radius } from './models.ts';

/** How the site stands at one glance. The big map and the choice of a route read and change what is chosen here. */
export class HomeController {
  readonly mapOverlay = new MapOverlayController();
  radius: Radius = 50;
  /** The route that the map and the figures are about; null for all. */
  selectedRoute: NearbyRoute | null = null;
  /** In whose list it was chosen, and stands first. */
  selectedTab: DeliveryType = 'afoot';
  /** Such as "周边全部线路-12条"; "" until the area has been looked at as a whole. */
  allRoutesTitle = '';
  /** The own site as the map shows it: what it is to a route follows the chosen one. */
  ownSiteInfo: PeripheralSite | null = null;
  deliveriesShown = true;
  trucksShown = true;
  resourcePanelExpanded = false;

  readonly site = new Loaded(refreshSite);
  readonly routes = new Loaded(() =>
    fetchNearbyRoutePage(this.vicinity, 'afoot', { pageNum: 1, pageSize: 10 }),
  );
  readonly cooperatives = new Loaded(fetchSiteCooperatives);
  readonly resources = new Loaded(() => fetchVicinityResources(this.vicinity));
  readonly trucks = new Loaded((pid: string) => fetchVicinityTrucks(this.vicinity, pid));
  readonly plannedTrajectories = new Loaded(fetchPlannedTrajectories);
  readonly todayCounts = new Loaded(countTodayOrders);
  readonly goods = new Loaded((goodsSkuId?: string | null) =>
    fetchHomeSiteGoodsInfo(this.vicinity, goodsSkuId),
  );
  readonly ranking = new Loaded(fetchRanking);
  readonly orgConfigs = new Loaded(fetchOrgConfigs);
  #run = 0;

  constructor(readonly route: Route) {
    makeAutoObservable(
      this,
      { selectedRoute: observableRef, ownSiteInfo: observableRef },
      { autoBind: true },
    );
  }

  /** The site's own position, never the phone's. */
  get centre() {
    const { siteLat: lat = null, siteLon: lon = null } = readSiteInfo() ?? {};
    return pointOf({ lat, lon });
  }

  get vicinity(): Vicinity {
    return { centre: this.centre, radius: this.radius };
  }

  /** Whenever the user comes to the tab: what is known stays in sight until the new answers are there. */
  enter(): void {
    void this.load();
  }

  /** With `allRoutes` none is chosen; else the first one near the site is. */
  async load({ allRoutes = false } = {}): Promise<void> {
    const run = ++this.#run;
    const isOutdated = () => run !== this.#run;
    await this.site.load();
    if (isOutdated()) return;
    if (await this.routes.load()) {
      const first = this.routes.data?.[0];
      if (first && !allRoutes && !isOutdated()) {
        this.selectedRoute = first;
        this.selectedTab = 'afoot';
        await this.loadTrucks();
      }
    }
    if (isOutdated()) return;
    if (this.selectedRoute?.pid) await this.cooperatives.load(this.selectedRoute.pid);
    if (isOutdated()) return;
    await this.resources.load();
    if (isOutdated()) return;
    void this.todayCounts.load();
    await this.loadGoods();
    if (isOutdated()) return;
    void this.ranking.load();
    await this.orgConfigs.load();
  }

  async loadGoods(goodsSkuId?: string | null): Promise<void> {
    if (!(await this.goods.load(goodsSkuId))) return;
    const [own] = this.goods.data?.peripheralSiteRspDTOList ?? [];
    if (own) this.ownSiteInfo = own;
  }

  async loadTrucks(): Promise<void> {
    const pid = this.selectedRoute?.pid;
    if (pid) await this.trucks.load(pid);
    else this.trucks.forget();
  }

  selectRadius(radius: Radius): void {
    this.radius = radius;
    void this.resources.load();
    void this.loadTrucks();
  }

  /** Its trucks, its way and its cooperations follow; answers when they are known. */
  async chooseRoute(route: NearbyRoute, tab: DeliveryType): Promise<void> {
    this.selectedRoute = route;
    this.selectedTab = tab;
    this.resourcePanelExpanded = route.showFlag ?? false;
    if (this.ownSiteInfo) this.ownSiteInfo = { ...this.ownSiteInfo, cooperativeType: route.cooperativeType };
    await this.loadTrucks();
    if (route.pid) await this.plannedTrajectories.load(route.pid);
    await this.cooperatives.load(route.routeId ?? '');
  }

  /** The area as a whole again. */
  async clearRoute(): Promise<void> {
    this.selectedRoute = null;
    this.trucks.forget();
    await this.load({ allRoutes: true });
  }
}
