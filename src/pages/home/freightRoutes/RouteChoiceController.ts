import { makeAutoObservable } from 'mobx';
import type { ChosenFreightRoute } from '#common/freightRoutes/ChosenFreightRoute.ts';
import type { DeliveryType, NearbyRoute } from '#common/freightRoutes/models.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import {
  lastPage,
  PagedListController,
  type PageQuery,
} from '#kv_component_library/state/PagedListController.ts';
import { homeBelow } from '../homeBelow.ts';

/** The freight routes around the site, of which one is chosen or all are. */
export class RouteChoiceController {
  tab: DeliveryType = 'afoot';
  /** The `routeId` of the card that shows all its figures. */
  unfolded: string | null = null;
  readonly list = new PagedListController('others', (query: PageQuery) => this.#load(query), {
    id: ({ routeId }: NearbyRoute) => routeId,
    pageSize: 20,
    isLast: lastPage.short,
  });
  readonly freight: ChosenFreightRoute;

  constructor(readonly route: Route<unknown, { freight?: ChosenFreightRoute }>) {
    this.freight = route.arguments.freight ?? homeBelow(route).freight;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
  }

  /** The chosen route stands first in the tab in which it was chosen, and in no other. */
  async #load(query: PageQuery) {
    const { route, tab } = this.freight;
    const chosen = route?.routeId || 0;
    const answer = await this.freight.fetchPage(this.tab, query, chosen);
    if (!answer?.ok) return answer;
    const found = answer.data;
    const others = found.filter(({ routeId }) => routeId !== chosen);
    const isFirst = route && tab === this.tab && query.pageNum === 1;
    const list = isFirst ? [route, ...others] : others;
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

  /** Null for all. */
  choose(route: NearbyRoute | null): void {
    this.freight.choose(route, this.tab);
    this.route.close();
  }
}
