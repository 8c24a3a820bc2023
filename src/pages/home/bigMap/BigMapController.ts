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

/** State of the map with the prices around the site. The radius and the route are those of the home page. */
export class BigMapController {
  readonly overlay = new MapOverlayController();
  readonly siteGoods = new Query('untagged', fetchSiteGoodsSkus);
  readonly market = new Query('offer', () => fetchMarketMap(this.#home.vicinity, this.chosenGoods));
  /** The goods selected by the user. Null lets the service select them. */
  chosenGoods: SiteGoodsSku | null = null;
  readonly #home: HomeController;
  /** The camera when the user last requested prices. */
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
    // If the site no longer sells the selected goods, reset the selection.
    const isRemoved = () => !!this.chosenGoods && !!this.siteGoods.data && !this.selectedGoods;
    this.route.onDispose(reaction(isRemoved, (removed) => removed && this.selectGoods(undefined)));
    this.#showCircle();
    this.#loadPrices();
    void this.siteGoods.load();
  }

  /** The goods whose prices are compared. Undefined until they are loaded, or if the site has none. */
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
    // Remove the previous goods' prices from the map at once, so that they don't appear under the new goods' name.
    this.#drawSites();
    this.#loadPrices();
  }

  /** Selects the radius. The home page then shows all routes within it, too. */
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

  /** Moves the map so that all requested prices are visible, unless the user has moved it meanwhile. */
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
