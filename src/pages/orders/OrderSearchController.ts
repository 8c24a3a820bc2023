import { makeAutoObservable, observableRef } from 'mobx';
import { latest } from '#kv_component_library/latest.ts';
import { showToast } from '#kv_component_library/toast.tsx';
import { searchOrders } from './api.ts';
import type { OrderListItem } from './models.ts';
import type { OrderFilter } from './orderQuery.ts';

interface FoundOrders {
  /** What was searched for. */
  text: string;
  orders: readonly OrderListItem[];
  /** False while there are only the first of many. */
  isComplete: boolean;
}

/** For so many ms at a time orders are read; in between, the screen moves on. */
const portion = 4;

/** Looks through the orders of the present kind, category and goods. */
export class OrderSearchController {
  text = '';
  found: FoundOrders | null = null;
  readonly #search = latest(searchOrders);

  constructor() {
    makeAutoObservable(this, { found: observableRef }, { autoBind: true });
  }

  async search(filter: OrderFilter, text = this.text.trim()): Promise<void> {
    if (!text) {
      this.found = null;
      showToast('请输入搜索内容');
      return;
    }
    const answer = await this.#search(filter, text);
    if (answer !== 'outdated' && answer?.ok) await this.#read(text, answer.data?.list ?? []);
  }

  async #read(text: string, list: Iterable<OrderListItem>): Promise<void> {
    const orders: OrderListItem[] = [];
    let { found } = this;
    let end = performance.now() + portion;
    for (const order of list) {
      orders.push(order);
      if (performance.now() < end) continue;
      // Whoever looks at the same orders again keeps their place among them.
      if (found?.text !== text) this.found = found = { text, orders: [...orders], isComplete: false };
      await new Promise(requestAnimationFrame);
      if (this.found !== found) return;
      end = performance.now() + portion;
    }
    this.found = { text, orders, isComplete: true };
  }
}
