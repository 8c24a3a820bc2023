import type { Route } from '#kv_component_library/navigation/Route.ts';
import { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchDepositPrepayBalance } from '../api.ts';
import { fetchDepositPrepayRecords } from './api.ts';
import type { AdvancePayment } from './models.ts';

export class AdvancePaymentRecordController {
  readonly totals = new Query('money', () => fetchDepositPrepayBalance('prepay'));
  readonly list = new PagedListController('money', fetchDepositPrepayRecords, {
    id: (payment) => payment.id,
    pageSize: 20,
    errorMessage: '记录获取失败',
  });

  constructor(readonly route: Route) {}

  start(): void {
    void this.totals.load();
    void this.list.refresh();
  }

  openPayment({ id }: AdvancePayment): void {
    void this.route.push('/advance_payment_detail_view', { id });
  }
}
