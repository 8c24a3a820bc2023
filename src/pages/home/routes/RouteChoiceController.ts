import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import {
  lastPage,
  PagedListController,
  type PageQuery,
} from '#kv_component_library/state/PagedListController.ts';
import { fetchNearbyRoutePage } from '../api.ts';
import type { HomeController } from '../HomeController.ts';
import { homeBelow } from '../homeBelow.ts';
import type { DeliveryType, NearbyRoute } from '../models.ts';

/** The freight routes around the site, of which the home shows one or all. */
export class RouteChoiceController {
  tab: DeliveryType = 'afoot';
  /** The `routeId` of the card that shows all its figures. */
  unfolded: string | null = null;
  readonly list = new PagedListController((query: PageQuery) => this.#load(query), {
    id: ({ routeId }: NearbyRoute) => routeId,
    pageSize: 20,
    isLast: lastPage.short,
  });
  readonly #home: HomeController;

  constructor(readonly route: Route) {
    this.#home = homeBelow(route);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
  }

  /** The chosen route stands first in the tab in which it was chosen, and in no other. */
  async #load(query: PageQuery) {
    const { selectedRoute, selectedTab, vicinity } = this.#home;
    const chosen = selectedRoute?.routeId || 0;
    const answer = await fetchNearbyRoutePage(vicinity, this.tab, query, chosen);
    if (!answer?.ok) return answer;
    const found = answer.data ?? [];
    const others = found.filter(({ routeId }) => routeId !== chosen);
    const isFirst = selectedRoute && selectedTab === this.tab && query.pageNum === 1;
    const list = isFirst ? [selectedRoute, ...others] : others;
    return { ok: true as const, data: { list, received: found.length } };
  }

  isChosen({ routeId }: NearbyRoute): boolean {
    return routeId === this.#home.selectedRoute?.routeId;
  }

  selectTab(tab: DeliveryType): void {
    this.tab = tab;
    this.unfolded = null;
    void this.list.refresh();
  }

  toggle({ routeId }: NearbyRoute): void {
    this.unfolded = this.unfolded === routeId ? null : routeId;
  }

  choose(route: NearbyRoute): void {
    void this.#home.chooseRoute(route, this.tab);
    this.route.close();
  }

  chooseAll(): void {
    void this.#home.clearRoute();
    this.route.close();
  }
}
