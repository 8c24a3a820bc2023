import { makeAutoObservable } from 'mobx';
import { sumOf } from '#common/format/amounts.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchPledgeWaybills } from './api.ts';
import type { PledgeRoute, PledgeRouteSummary } from './models.ts';

type PledgeFigures = Pick<PledgeRouteSummary, 'pledgeWaybillCount' | 'carrierTruckCount' | 'pledgeBalance'>;

/** The routes near the site whose freight it may advance. All come at once; the filters only choose among them. */
export class AdvanceWaybillController {
  readonly summary = new Query('untagged', fetchPledgeWaybills, { errorMessage: '获取可预支运单失败' });
  // As chosen; "" for all. Each can be gone from the next answer.
  chosenShipper = '';
  chosenRoute = '';
  /** The `routeId` of the one whose trucks are in sight. */
  openRoute = '';

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.summary.load();
  }

  /** False when that failed. */
  refresh(): Promise<boolean> {
    this.chosenShipper = '';
    this.chosenRoute = '';
    this.openRoute = '';
    return this.summary.load();
  }

  /** A route of each shipper, which tells who they are; one without a shipper stands only among all. */
  get shippers(): PledgeRoute[] {
    const { routeList } = this.summary.data ?? {};
    return (routeList ?? []).filter(
      ({ shipperId }, index, all) =>
        shipperId && all.findIndex((one) => one.shipperId === shipperId) === index,
    );
  }

  /** "" for all, as for the route. */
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

  /** Of the routes in sight; of all, as the service has counted them: routes may share a truck. */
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
