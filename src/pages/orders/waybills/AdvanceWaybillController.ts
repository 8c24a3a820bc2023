import { makeAutoObservable } from 'mobx';
import { sumOf } from '#common/format/amounts.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchPledgeWaybills } from './api.ts';
import type { PledgeRoute, PledgeRouteSummary } from './models.ts';

type PledgeFigures = Pick<PledgeRouteSummary, 'pledgeWaybillCount' | 'carrierTruckCount' | 'pledgeBalance'>;

/**
 * The routes near the site for which the site may pay freight in advance. All are loaded at once, and the
 * filters are applied locally.
 */
export class AdvanceWaybillController {
  readonly summary = new Query('untagged', fetchPledgeWaybills, { errorMessage: '获取可预支运单失败' });
  // Ids of the selected shipper and route; "" for all. The next response may no longer contain them.
  chosenShipper = '';
  chosenRoute = '';
  /** The `routeId` of the expanded route. */
  openRoute = '';

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.summary.load();
  }

  /** Returns false if loading failed. */
  refresh(): Promise<boolean> {
    this.chosenShipper = '';
    this.chosenRoute = '';
    this.openRoute = '';
    return this.summary.load();
  }

  /**
   * Returns one route for each shipper, because a route contains the shipper's data. Routes without a shipper
   * are only shown if all shippers are selected.
   */
  get shippers(): PledgeRoute[] {
    const { routeList } = this.summary.data ?? {};
    return (routeList ?? []).filter(
      ({ shipperId }, index, all) =>
        shipperId && all.findIndex((one) => one.shipperId === shipperId) === index,
    );
  }

  /** Id of the selected shipper if it still exists; "" for all. The same applies to the route. */
  get shipperId(): string {
    return this.shippers.some(({ shipperId }) => shipperId === this.chosenShipper) ? this.chosenShipper : '';
  }

  get routeId(): string {
    return this.routesOfShipper.some(({ routeId }) => routeId === this.chosenRoute) ? this.chosenRoute : '';
  }

  get routesOfShipper(): PledgeRoute[] {
    const { routeList } = this.summary.data ?? {};
    return (routeList ?? []).filter(({ shipperId }) => !this.shipperId || shipperId === this.shipperId);
  }

  get routes(): PledgeRoute[] {
    return this.routesOfShipper.filter(({ routeId }) => !this.routeId || routeId === this.routeId);
  }

  /**
   * The totals of the shown routes. For all routes, uses the service's totals, because a truck can be on
   * several routes.
   */
  get figures(): PledgeFigures | null | undefined {
    if (!this.shipperId && !this.routeId) return this.summary.data;
    const sum = (key: keyof PledgeFigures) => sumOf(...this.routes.map((route) => route[key]));
    return {
      pledgeWaybillCount: sum('pledgeWaybillCount'),
      carrierTruckCount: sum('carrierTruckCount'),
      pledgeBalance: sum('pledgeBalance'),
    };
  }

  selectShipper(shipperId: string): void {
    this.chosenShipper = shipperId;
    this.chosenRoute = this.routeId;
  }

  selectRoute(routeId: string): void {
    this.chosenRoute = routeId;
  }

  toggle({ routeId }: PledgeRoute): void {
    this.openRoute = this.openRoute === routeId ? '' : routeId;
  }
}
