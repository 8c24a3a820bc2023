import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchTradeRecordDetail } from './api.ts';

/** Loads the details of the record with which the page was opened. */
export class TradeRecordDetailController {
  readonly detail = new Query('untagged', () => fetchTradeRecordDetail(this.route.arguments), {
    errorMessage: '记录获取失败',
  });

  constructor(readonly route: PageRoute<'/payment_detail'>) {}

  start(): void {
    void this.detail.load();
  }
}
