import { makeAutoObservable, observableRef, reaction } from 'mobx';
import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { invalidateQueries } from '#kv_component_library/navigation/invalidation.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { type Period, showMonthPickerSheet } from '#kv_component_library/pickers/showMonthPickerSheet.tsx';
import { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { today } from '#kv_component_library/today.ts';
import {
  fetchTradeRecordDetail,
  fetchTradeRecordPage,
  fetchTradeRecordStatistics,
  type TradeRecordFilter,
} from '../api.ts';
import type { TradeRecord } from '../models.ts';
import { WithdrawStatus } from '../withdrawal/models.ts';
import { businessTypesOf, openDetails } from './recordTypes.ts';

/** State of the page with the income and expenses of a month or a range of days. */
export class ReceiptPaymentController {
  /** One of `recordFilters`, or "" until the user selects one. */
  type = '';
  /** Null for the current month. */
  chosenPeriod: Period | null = null;
  readonly list = new PagedListController('money', (query) => fetchTradeRecordPage(this.#filter, query), {
    id: (record) => record.id,
    errorMessage: '记录获取失败',
  });
  readonly totals = new Query('money', () => fetchTradeRecordStatistics(this.#filter));

  constructor(readonly route: Route) {
    makeAutoObservable(this, { chosenPeriod: observableRef }, { autoBind: true });
  }

  start(): void {
    this.#refresh();
    // Reload when a new month begins, unless the user has selected a period.
    const beginMonth = () => this.chosenPeriod || this.#refresh();
    this.route.onDispose(reaction(() => today().getMonth(), beginMonth));
  }

  selectType(type: string): void {
    this.type = type;
    this.#refresh();
  }

  get period(): Period {
    const now = today();
    return this.chosenPeriod ?? { month: new Date(now.getFullYear(), now.getMonth()) };
  }

  async choosePeriod(): Promise<void> {
    const choice = await showMonthPickerSheet(this.route, this.period);
    if (!choice) return;
    this.chosenPeriod = choice === 'reset' ? null : choice;
    this.#refresh();
  }

  async openRecord(record: TradeRecord): Promise<void> {
    await openDetails(this.route, record);
    if (record.withdrawStatus === WithdrawStatus.processing) await this.#updateStatus(record);
  }

  /** Updates the status of a withdrawal after the user has viewed its details, because it may have changed. */
  async #updateStatus(record: TradeRecord): Promise<void> {
    const response = await withoutErrorToast(() => fetchTradeRecordDetail(record));
    const status = response?.ok && response.data?.withdrawStatus;
    if (!status) return invalidateQueries('money');
    if (status === record.withdrawStatus) return;
    this.list.replace({ ...record, withdrawStatus: status, tradeStatus: status });
    void this.totals.load();
  }

  get #filter(): TradeRecordFilter {
    return { businessTypes: businessTypesOf(this.type || '全部'), period: this.period };
  }

  #refresh(): void {
    this.totals.reset();
    void this.totals.load();
    void this.list.refresh();
  }
}
