import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showDatePickerSheet } from '#kv_component_library/pickers/showDatePickerSheet.tsx';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchOrderStatisticsDetail } from './api.ts';

/** The totals of the site's energy orders in a range of days. */
export class OrderStatisticsController {
  /** Both days are included. Null means no limit. */
  firstDay: Date | null = null;
  lastDay: Date | null = null;
  readonly detail = new Query('order', () => fetchOrderStatisticsDetail(this.firstDay, this.lastDay));

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.detail.load();
  }

  async pickDate(bound: 'firstDay' | 'lastDay'): Promise<void> {
    const day = await showDatePickerSheet(this.route, {
      min: (bound === 'lastDay' && this.firstDay) || undefined,
    });
    if (!day) return;
    this[bound] = day;
    this.detail.reset();
    await this.detail.load();
  }
}
