import { makeAutoObservable, observableRef } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import type { DateRange } from '#kv_component_library/pickers/DateBoxes.tsx';
import { showDateRangeDialog } from '#kv_component_library/pickers/showDateRangeDialog.tsx';
import { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { queryHistoryOrders } from './api.ts';
import type { HistoryOrderItem } from './models.ts';

/** The list of the site's orders in the former system. */
export class HistoryOrderController {
  range: DateRange = {};
  readonly list = new PagedListController(
    'untagged',
    (query) => queryHistoryOrders(this.range.start ?? null, this.range.end ?? null, query),
    { id: (order) => order.orderCode, exceedsTotal: true, errorMessage: '获取订单数据失败' },
  );

  constructor(readonly route: Route) {
    makeAutoObservable(this, { range: observableRef }, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
  }

  async chooseDays(below: Element): Promise<void> {
    const range = await showDateRangeDialog(this.route, this.range, below);
    if (!range) return;
    this.range = range;
    void this.list.refresh();
  }

  openDetail(order: HistoryOrderItem): void {
    void this.route.push('/history_order_show', { data: order });
  }
}
