import { autorun, makeAutoObservable, observableRef, reaction } from 'mobx';
import { type MapCamera, MapOverlayController } from '#kv_component_library/map/MapOverlayController.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchSiteGoodsSkus } from '#pages/goods/api.ts';
import type { SiteGoodsSku } from '#pages/goods/models.ts';
import { openReleaseMarketingSheet } from '#pages/marketing/bargains/openReleaseMarketingSheet.tsx';
import { readSiteInfo } from '#pages/site/models.ts';
import { findHomeController } from '../findHomeController.ts';
import type { HomeController } from '../HomeController.ts';
import { pointOf, type Radius } from '../models.ts';
import { fetchMarketMap } from './api.ts';
import { comparedGoods, type MarketMapSiteGoodsSku } from './models.ts';
import { nearbyMarkers, ownMarker } from './siteMarkers.tsx';

/** What goods cost around the site. The radius and the route are the home's. */
export class BigMapController {
  readonly overlay = new MapOverlayController();
  readonly siteGoods = new Query('untagged', fetchSiteGoodsSkus);
  readonly market = new Query('offer', () => fetchMarketMap(this.#home.vicinity, this.chosenGoods));
  /** Until the user has chosen, the service does. */
  chosenGoods: SiteGoodsSku | null = null;
  readonly #home: HomeController;
  /** Where the map looked when the user last asked for prices. */
  #camera: MapCamera | null = null;

  constructor(readonly route: Route) {
    this.#home = findHomeController(route);
    makeAutoObservable(this, { chosenGoods: observableRef }, { autoBind: true });
  }

  start(): void {
    this.#drawSites();
    this.route.onDispose(autorun(() => this.market.data && this.#drawSites()));
    this.route.onDispose(
      reaction(
        () => this.market.data,
        () => this.#showPrices(),
      ),
    );
    this.route.onDispose(autorun(() => this.#home.freight.learnCount(this.market.data)));
    this.route.queries.add(this.#home.routes);
    // What the site doesn't sell any more can't be compared.
    const isRemoved = () => !!this.chosenGoods && !!this.siteGoods.data && !this.selectedGoods;
    this.route.onDispose(reaction(isRemoved, (removed) => removed && this.selectGoods(undefined)));
    this.#showCircle();
    this.#loadPrices();
    void this.siteGoods.load();
  }

  /** The goods whose prices are compared; undefined while that isn't known, or when the site has none. */
  get compared(): MarketMapSiteGoodsSku | undefined {
    return comparedGoods(this.market.data);
  }

  get selectedSkuId(): string | null | undefined {
    return this.chosenGoods?.skuId ?? this.compared?.goodsSkuId;
  }

  get selectedGoods(): SiteGoodsSku | undefined {
    return this.siteGoods.data?.find(({ skuId }) => skuId === this.selectedSkuId);
  }

  selectGoods(goods: SiteGoodsSku | undefined): void {
    if (goods && this.siteGoods.data?.length === 1) return;
    this.chosenGoods = goods ?? null;
    this.market.reset();
    // Prices of the former goods mustn't stand under the name of these.
    this.#drawSites();
    this.#loadPrices();
  }

  /** The home shows all routes within it. */
  selectRadius(radius: Radius): void {
    this.#home.showArea();
    this.#home.selectRadius(radius);
    this.#showCircle();
    this.chosenGoods = this.selectedGoods ?? null;
    this.market.reset();
    this.#loadPrices();
  }

  recenter(): void {
    this.overlay.setCentre(this.#home.centre, 11);
  }

  releaseMarketing(): void {
    const { vicinity, freight } = this.#home;
    openReleaseMarketingSheet(this.route, {
      vicinity,
      selectedRoute: freight.route,
      skuId: this.selectedSkuId,
    });
  }

  #loadPrices(): void {
    this.#camera = this.overlay.camera;
    this.overlay.isTouched = false;
    void this.market.load();
  }

  #showCircle(): void {
    const { centre, radius } = this.#home.vicinity;
    this.overlay.setCircleAndZoom({ centre, radius: radius * 1000 });
  }

  /** All for which the user has asked, unless they have looked elsewhere meanwhile. */
  #showPrices(): void {
    if (!this.market.data || this.overlay.isTouched || this.overlay.camera !== this.#camera) return;
    const sites = (this.compared?.siteList ?? []).filter(({ lat, lon }) => lat && lon);
    if (sites.length) this.overlay.zoomToSpan([this.#home.centre, ...sites.map(pointOf)]);
    else this.recenter();
  }

  #drawSites(): void {
    const name = readSiteInfo()?.siteName ?? '';
    const own = ownMarker(this.compared, this.#home.centre, name);
    this.overlay.setMarkers('sites', [own, ...nearbyMarkers(this.compared)]);
  }
}
