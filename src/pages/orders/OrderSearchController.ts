import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { Query } from '#kv_component_library/state/Query.ts';
import { searchOrders } from './api.ts';
import type { OrderListItem, RawOrder } from './models.ts';
import type { OrderFilter } from './orderQuery.ts';

/** Searches the orders of the current kind, category and goods. */
export class OrderSearchController {
  text = '';
  readonly found = new Query('untagged', findOrders, { errorMessage: '服务器错误' });

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  async search(filter: OrderFilter): Promise<void> {
    const text = this.text.trim();
    if (!text) showToast('请输入搜索内容');
    const response = text ? await fetchWithLoading(this.route, () => this.found.load(filter, text)) : null;
    // Remove the previous results, because they belong to another text.
    if (response === null || this.found.state === 'failed') this.found.reset();
  }

  showChanged(order: OrderListItem): void {
    const { data } = this.found;
    if (!data) return;
    const orders = data.orders.map((one) => (String(one.id) === order.id ? order : one));
    this.found.data = { ...data, orders };
  }
}

async function findOrders(filter: OrderFilter, text: string) {
  const response = await searchOrders(filter, text);
  if (!response?.ok) return response;
  const orders: RawOrder[] = response.data.list;
  return { ...response, data: { text, orders } };
}
