import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import {
  lastPage,
  PagedListController,
  type PageQuery,
} from '#kv_component_library/state/PagedListController.ts';
import type { fetchNearbyRoutePage } from '../api.ts';
import { homeBelow } from '../homeBelow.ts';
import type { DeliveryType, NearbyRoute } from '../models.ts';
import type { RouteFigure } from '../routeFigures.ts';

/** For whom a route is chosen: the home, or a form. */
export interface RouteChooser {
  /** Null for all. */
  readonly selectedRoute: NearbyRoute | null;
  /** In whose list it was chosen, and stands first. */
  readonly selectedTab: DeliveryType;
  readonly allRoutesTitle: string;
  /** What the card of a route tells; without it, what the route carries, if that may be shown. */
  figuresOf?(route: NearbyRoute): readonly RouteFigure[];
  fetchRoutePage(
    tab: DeliveryType,
    query: PageQuery,
    /** A route that is shown already; 0 for none. */
    shown: string | 0,
  ): ReturnType<typeof fetchNearbyRoutePage>;
  chooseRoute(route: NearbyRoute, tab: DeliveryType): void;
  clearRoute(): void;
}

/** The freight routes around the site, of which one is chosen or all are. */
export class RouteChoiceController {
  tab: DeliveryType = 'afoot';
  /** The `routeId` of the card that shows all its figures. */
  unfolded: string | null = null;
  readonly list = new PagedListController((query: PageQuery) => this.#load(query), {
    id: ({ routeId }: NearbyRoute) => routeId,
    pageSize: 20,
    isLast: lastPage.short,
  });
  readonly chooser: RouteChooser;

  constructor(readonly route: Route<unknown, { chooser?: RouteChooser }>) {
    const { chooser } = route.arguments;
    this.chooser = chooser ?? homeBelow(route);
    makeAutoObservable(this, { chooser: false }, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
  }

  /** The chosen route stands first in the tab in which it was chosen, and in no other. */
  async #load(query: PageQuery) {
    const { selectedRoute, selectedTab } = this.chooser;
    const chosen = selectedRoute?.routeId || 0;
    const answer = await this.chooser.fetchRoutePage(this.tab, query, chosen);
    if (!answer?.ok) return answer;
    const found = answer.data ?? [];
    const others = found.filter(({ routeId }) => routeId !== chosen);
    const isFirst = selectedRoute && selectedTab === this.tab && query.pageNum === 1;
    const list = isFirst ? [selectedRoute, ...others] : others;
    return { ok: true as const, data: { list, received: found.length } };
  }

  isChosen({ routeId }: NearbyRoute): boolean {
    return routeId === this.chooser.selectedRoute?.routeId;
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
    this.chooser.chooseRoute(route, this.tab);
    this.route.close();
  }

  chooseAll(): void {
    this.chooser.clearRoute();
    this.route.close();
  }
}
