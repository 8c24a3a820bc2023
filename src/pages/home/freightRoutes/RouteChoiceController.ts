import { makeAutoObservable } from 'mobx';
import type { ChosenFreightRoute } from '#common/freightRoutes/ChosenFreightRoute.ts';
import type { DeliveryType, NearbyRoute } from '#common/freightRoutes/models.ts';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import {
  lastPage,
  PagedListController,
  type PageParams,
} from '#kv_component_library/state/PagedListController.ts';
import { fetchRoute, type Vicinity } from '../api.ts';
import { findHomeController } from '../findHomeController.ts';

/** The state and the area for which a route is selected. */
export interface RouteChooser {
  freight: ChosenFreightRoute;
  vicinity: Vicinity;
}

/** The list of freight routes around the site, of which the user selects one or all. */
export class RouteChoiceController {
  tab: DeliveryType = 'afoot';
  /** The `routeId` of the expanded card. */
  unfolded: string | null = null;
  readonly list: PagedListController<NearbyRoute>;
  readonly freight: ChosenFreightRoute;
  readonly vicinity: Vicinity;
  /**
   * The route that was selected when the list started. It is left out on all pages, because they would
   * otherwise overlap.
   */
  #first: NearbyRoute | null = null;

  /** By default, selects the route of the home page. */
  constructor(readonly route: Route<unknown, { form?: RouteChooser }>) {
    const { form } = route.arguments;
    ({ freight: this.freight, vicinity: this.vicinity } = form ?? findHomeController(route));
    this.list = new PagedListController('untagged', (query: PageParams) => this.#load(query), {
      id: ({ routeId }) => routeId,
      pageSize: form ? 10 : 20,
      isLast: lastPage.short,
    });
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
  }

  /**
   * Loads a page. The selected route is at the top of the tab in which it was selected, and is left out in
   * the others.
   */
  async #load(query: PageParams) {
    const { route, tab } = this.freight;
    if (query.pageNum === 1) this.#first = route;
    const first = this.#first;
    const chosen = first?.routeId || 0;
    const response = await this.freight.fetchPage(this.tab, query, chosen);
    if (!response?.ok) return response;
    const found = response.data;
    const others = found.filter(({ routeId }) => routeId !== chosen);
    const isShown = first && tab === this.tab && query.pageNum === 1;
    const list = isShown ? [first, ...others] : others;
    return { ok: true as const, data: { list, received: found.length } };
  }

  isChosen({ routeId }: NearbyRoute): boolean {
    return routeId === this.freight.route?.routeId;
  }

  selectTab(tab: DeliveryType): void {
    this.tab = tab;
    this.unfolded = null;
    void this.list.refresh();
  }

  toggle({ routeId }: NearbyRoute): void {
    this.unfolded = this.unfolded === routeId ? null : routeId;
  }

  /** Null selects all routes. */
  choose(route: NearbyRoute | null): void {
    this.freight.choose(route, this.tab);
    this.route.close();
  }

  /** Selects a route with its current data, as forms need it. */
  async chooseUpdated({ routeId }: NearbyRoute): Promise<void> {
    const response = await fetchWithLoading(this.route, () => fetchRoute(this.vicinity, String(routeId)));
    if (!okOrShowError(response, '获取线路失败')) return;
    const route = response.data.find((one) => one.routeId === routeId);
    if (route) return this.choose(route);
    showToast('该线路已不存在');
    this.route.close();
  }
}
