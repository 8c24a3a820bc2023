import { makeAutoObservable } from 'mobx';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import {
  lastPage,
  PagedListController,
  type PageParams,
} from '#kv_component_library/state/PagedListController.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchNearbyRoutePage, fetchSiteCooperatives } from '../api.ts';
import { findHomeController } from '../findHomeController.ts';

/** The routes near the site with current deliveries, and whether the site already cooperates with them. */
export class CooperationRoutesController {
  readonly cooperatives = new Query('untagged', fetchSiteCooperatives);
  readonly list: PagedListController<NearbyRoute>;

  constructor(readonly route: Route<NearbyRoute, { chosen?: NearbyRoute }>) {
    const { vicinity } = findHomeController(route);
    const load = (query: PageParams) => fetchNearbyRoutePage(vicinity, 'afoot', query);
    this.list = new PagedListController('untagged', load, {
      id: ({ routeId }) => routeId,
      isLast: lastPage.short,
    });
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** The `pid` of the route that was selected before. */
  get chosenPid(): string | null | undefined {
    return this.route.arguments.chosen?.pid;
  }

  start(): void {
    void this.list.refresh();
    void this.cooperatives.load(this.chosenPid ?? null);
  }

  isCooperating({ isCooperative, pid }: NearbyRoute): boolean {
    return isCooperative || (this.cooperatives.data?.includes(pid) ?? false);
  }

  choose(route: NearbyRoute): void {
    if (this.isCooperating(route)) showToast('该线路已合作，请选择其他线路');
    else this.route.close(route);
  }
}
