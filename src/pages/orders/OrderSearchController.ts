import { makeAutoObservable, observableRef } from 'mobx';
import { accepted } from '#common/request/accepted.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { askFirst } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { searchOrders } from './api.ts';
import type { OrderListItem, RawOrder } from './models.ts';
import type { OrderFilter } from './orderQuery.ts';

interface FoundOrders {
  /** What was searched for. */
  text: string;
  orders: RawOrder[];
}

/** Looks through the orders of the present kind, category and goods. */
export class OrderSearchController {
  text = '';
  found: FoundOrders | null = null;

  constructor(readonly route: Route) {
    makeAutoObservable(this, { found: observableRef }, { autoBind: true });
  }

  async search(filter: OrderFilter): Promise<void> {
    const text = this.text.trim();
    if (!text) {
      this.found = null;
      showToast('请输入搜索内容');
      return;
    }
    const answer = await askFirst(this.route, () => searchOrders(filter, text));
    if (!accepted(answer)) {
      // What was found before would pass for an answer to the new text.
      this.found = null;
      return;
    }
    this.found = { text, orders: answer.data.list };
  }

  showChanged(order: OrderListItem): void {
    const { found } = this;
    if (!found) return;
    const orders = found.orders.map((one) => (String(one.id) === order.id ? order : one));
    this.found = { ...found, orders };
  }
}
