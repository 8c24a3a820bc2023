import { makeAutoObservable, observableRef } from 'mobx';
import { showDatePickerSheet } from '#kv_component_library/pickers/showDatePickerSheet.tsx';
import { latest } from '#kv_component_library/state/latest.ts';
import { fetchOrderStatisticsDetail } from './api.ts';
import type { OrderStatisticsDetail } from './models.ts';

/** What the site's energy orders of some days amount to. */
export class OrderStatisticsController {
  /** Both included; null for no limit. */
  firstDay: Date | null = null;
  lastDay: Date | null = null;
  /** Null until the orders of these days have been counted. */
  detail: OrderStatisticsDetail | null = null;
  readonly #fetch = latest(fetchOrderStatisticsDetail);

  constructor() {
    makeAutoObservable(this, { detail: observableRef }, { autoBind: true });
  }

  start(): void {
    void this.load();
  }

  async load(): Promise<void> {
    const answer = await this.#fetch(this.firstDay, this.lastDay);
    if (answer !== 'outdated' && answer?.ok) this.detail = answer.data;
  }

  async pickDate(bound: 'firstDay' | 'lastDay'): Promise<void> {
    const day = await showDatePickerSheet({
      value: this[bound] ?? undefined,
      min: (bound === 'lastDay' && this.firstDay) || undefined,
    });
    if (!day) return;
    this[bound] = day;
    this.detail = null;
    await this.load();
  }
}
