import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { fetchTradeRecordDetail } from './api.ts';

/** All about the movement of money that the page was opened with. */
export class TradeRecordDetailController {
  readonly detail = new Loaded('others', () => fetchTradeRecordDetail(this.route.arguments), {
    refusal: '记录获取失败',
  });

  constructor(readonly route: PageRoute<'/payment_detail'>) {}

  start(): void {
    void this.detail.load();
  }
}
