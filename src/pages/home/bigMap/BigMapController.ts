import { autorun, makeAutoObservable, observableRef, reaction, when } from 'mobx';
import { MapOverlayController } from '#kv_component_library/map/MapOverlayController.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { fetchSiteGoodsSkus } from '#pages/goods/api.ts';
import type { SiteGoodsSku } from '#pages/goods/models.ts';
import { openReleaseMarketingSheet } from '#pages/marketing/bargains/openReleaseMarketingSheet.tsx';
import { readSiteInfo } from '#pages/site/models.ts';
import type { HomeController } from '../HomeController.ts';
import { homeBelow } from '../homeBelow.ts';
import { pointOf, type Radius } from '../models.ts';
import { fetchMarketMap } from './api.ts';
import { comparedGoods, type MarketMapSiteGoodsSku } from './models.ts';
import { nearbyMarkers, ownMarker } from './siteMarkers.tsx';

/** What goods cost around the site. The radius and the route are the home's. */
export class BigMapController {
  readonly overlay = new MapOverlayController();
  readonly siteGoods = new Loaded('others', fetchSiteGoodsSkus);
  readonly market = new Loaded('offer', () => fetchMarketMap(this.#home.vicinity, this.chosenGoods));
  /** Until the user has chosen, the service does. */
  chosenGoods: SiteGoodsSku | null = null;
  readonly #home: HomeController;

  constructor(readonly route: Route) {
    this.#home = homeBelow(route);
    makeAutoObservable(this, { chosenGoods: observableRef }, { autoBind: true });
  }

  start(): void {
    this.route.add(autorun(() => this.#drawSites()));
    this.route.add(autorun(() => this.#countRoutes()));
    this.route.questions.add(this.#home.routes);
    // What the site doesn't sell any more can't be compared.
    const isGone = () => !!this.chosenGoods && !!this.siteGoods.data && !this.selectedGoods;
    this.route.add(reaction(isGone, (gone) => gone && this.selectGoods(undefined)));
    this.#showCircle();
    // The first prices all show, unless the user has looked elsewhere meanwhile.
    const { camera } = this.overlay;
    this.route.add(
      when(
        () => this.market.data !== undefined,
        () => {
          if (this.overlay.camera === camera && !this.overlay.isTouched) this.#showPrices();
        },
      ),
    );
    void this.market.load();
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
    this.chosenGoods = goods ?? null;
    this.#askAnew();
  }

  /** Around another radius there are other routes: the home shows all of them. */
  selectRadius(radius: Radius): void {
    if (radius === this.#home.radius) {
      this.#showCircle();
      return;
    }
    this.#home.showArea();
    this.#home.selectRadius(radius);
    this.#showCircle();
    this.chosenGoods = this.selectedGoods ?? null;
    this.#askAnew();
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

  #askAnew(): void {
    this.market.forget();
    void this.market.load();
  }

  /** Once the user has asked for the area as a whole. */
  #countRoutes(): void {
    const { freight } = this.#home;
    if (freight.isByUser && !freight.route) freight.learnCount(this.market.data);
  }

  #showCircle(): void {
    const { centre, radius } = this.#home.vicinity;
    this.overlay.setCircleAndZoom({ centre, radius: radius * 1000 }, 8);
  }

  /** With room for their labels. */
  #showPrices(): void {
    const sites = (this.compared?.siteList ?? []).filter(({ lat, lon }) => lat && lon);
    if (sites.length) this.overlay.zoomToSpan([this.#home.centre, ...sites.map(pointOf)], 56);
    else this.recenter();
  }

  #drawSites(): void {
    const name = readSiteInfo()?.siteName ?? '';
    this.overlay.setMarkers('nearby', nearbyMarkers(this.compared));
    this.overlay.setMarkers('own', [ownMarker(this.compared, this.#home.centre, name)]);
  }
}
