import { makeAutoObservable, observableRef } from 'mobx';
import type { FetchResult } from '#kv_component_library/state/BaseQuery.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import type { DeliveryType, NearbyRoute } from './models.ts';

/** Answers those that are under way like this, without the one that is shown already; 0 for none. */
type FetchPage = (
  tab: DeliveryType,
  query: PageParams,
  shown: string | 0,
) => Promise<FetchResult<NearbyRoute[]>>;

/** The road of trucks that a page is about, or all around the site. The navigator's `Route` is an open page instead. */
export class ChosenFreightRoute {
  /** Null for all. */
  route: NearbyRoute | null = null;
  /** Else what the page is about has still to be found out. */
  isKnown = false;
  /** In whose list it was chosen, and stands first. */
  tab: DeliveryType = 'afoot';
  /** The user has chosen it, or all; else the page began with it. */
  isUserSelected = false;
  /** How many there are around the site, once that is known. */
  count: number | null = null;

  constructor(
    readonly fetchPage: FetchPage,
    /** What follows when the user chooses. */
    readonly onChoice = () => {},
  ) {
    makeAutoObservable(this, { route: observableRef, fetchPage: false, onChoice: false }, { autoBind: true });
  }

  get title(): string | null {
    if (!this.isKnown) return '';
    return this.route ? this.route.fromToArea : this.allTitle;
  }

  /** Offers them all together, and tells how many they are once they have been counted. */
  get allTitle(): string {
    return `周边全部线路${this.count === null ? '' : `-${this.count}条`}`;
  }

  /** The market around the site tells how many there are. */
  learnCount(market: { routeCnt: number | null } | undefined): void {
    if (market) this.count = market.routeCnt;
  }

  /** What the page is about until the user chooses. */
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
