import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { fetchTradeRecordDetail } from './api.ts';

/** All about the movement of money that the page was opened with. */
export class TradeRecordDetailController {
  readonly detail = new Loaded(
    () => {
      const { id = '', type = '' } = this.route.arguments;
      return fetchTradeRecordDetail({ id: String(id), type: String(type) });
    },
    { refusal: '记录获取失败' },
  );

  constructor(readonly route: Route) {}

  start(): void {
    void this.detail.load();
  }
}
