import { makeAutoObservable, observableRef } from 'mobx';
import type { FetchResult } from '#kv_component_library/state/BaseQuery.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import type { DeliveryType, NearbyRoute } from './models.ts';

/** Fetches the routes of one tab. `shown` is the id of a route that is already shown and should be left out, or 0. */
type FetchPage = (
  tab: DeliveryType,
  query: PageParams,
  shown: string | 0,
) => Promise<FetchResult<NearbyRoute[]>>;

/**
 * The freight route that is selected on a page, or all routes around the site. Not to be confused with the
 * navigator's `Route`, which is an open page.
 */
export class ChosenFreightRoute {
  /** Null for all routes. */
  route: NearbyRoute | null = null;
  /** False until the page knows which route to show first. */
  isKnown = false;
  /** The tab from whose list the route was selected. The route is at the top of that list. */
  tab: DeliveryType = 'afoot';
  /** Whether the user has selected the route. False if the page preselected it. */
  isUserSelected = false;
  /** Number of routes around the site; null until it is known. */
  count: number | null = null;

  constructor(
    readonly fetchPage: FetchPage,
    /** Called when the user selects a route. */
    readonly onChoice = () => {},
  ) {
    makeAutoObservable(this, { route: observableRef, fetchPage: false, onChoice: false }, { autoBind: true });
  }

  get title(): string | null {
    if (!this.isKnown) return '';
    return this.route ? this.route.fromToArea : this.allTitle;
  }

  /** Label of the option for all routes, with their number if it is known. */
  get allTitle(): string {
    return `周边全部线路${this.count === null ? '' : `-${this.count}条`}`;
  }

  /** Takes the number of routes from the market data of the site. */
  learnCount(market: { routeCnt: number | null } | undefined): void {
    if (market) this.count = market.routeCnt;
  }

  /** Sets the route that is shown until the user selects one. */
  preselect(route: NearbyRoute | null, tab: DeliveryType = 'afoot'): void {
    this.isKnown = true;
    this.route = route;
    this.tab = tab;
    this.isUserSelected = false;
  }

  choose(route: NearbyRoute | null, tab?: DeliveryType): void {
    this.preselect(route, tab);
    this.isUserSelected = true;
    this.onChoice();
  }
}
