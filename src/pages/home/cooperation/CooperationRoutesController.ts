import { makeAutoObservable } from 'mobx';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import {
  lastPage,
  PagedListController,
  type PageQuery,
} from '#kv_component_library/state/PagedListController.ts';
import { fetchNearbyRoutePage, fetchSiteCooperatives } from '../api.ts';
import { homeBelow } from '../homeBelow.ts';

/** The routes under way near the site, and whether it cooperates with them already. */
export class CooperationRoutesController {
  readonly cooperatives = new Loaded('others', fetchSiteCooperatives);
  readonly list: PagedListController<NearbyRoute>;

  constructor(route: Route) {
    const { vicinity } = homeBelow(route);
    const load = (query: PageQuery) => fetchNearbyRoutePage(vicinity, 'afoot', query);
    this.list = new PagedListController('others', load, {
      id: ({ routeId }) => routeId,
      isLast: lastPage.short,
    });
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
    // Of all routes.
    void this.cooperatives.load('');
  }

  isCooperating({ isCooperative, pid }: NearbyRoute): boolean {
    return isCooperative || (this.cooperatives.data?.includes(pid) ?? false);
  }
}
