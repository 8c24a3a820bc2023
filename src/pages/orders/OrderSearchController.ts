import { makeAutoObservable, observableRef, when } from 'mobx';
import { logException } from '#common/logging/logException.ts';
import { accepted } from '#common/request/accepted.ts';
import { showErrorToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { latest } from '#kv_component_library/state/latest.ts';
import { fetchOrderDetail, searchOrders } from './api.ts';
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

  async search(filter: OrderFilter): Promise<void> {
    const text = this.text.trim();
    if (!text) {
      this.found = null;
      showToast('请输入搜索内容');
      return;
    }
    const answer = await this.#search(filter, text);
    if (answer === 'outdated') return;
    if (!accepted(answer)) {
      // What was found before would pass for an answer to the new text.
      this.found = null;
      return;
    }
    try {
      await this.#read(text, answer.data?.list ?? []);
    } catch (error) {
      logException(error);
      this.found = null;
      showErrorToast('');
    }
  }

  /** Brings one of the orders up to date: its details can have changed it. */
  async update({ id }: OrderListItem): Promise<void> {
    const answer = await fetchOrderDetail(id ?? '');
    const order = answer?.ok && answer.data;
    if (!order) return;
    await when(() => this.found?.isComplete !== false);
    if (!this.found) return;
    const orders = this.found.orders.map((one) => (one.id === id ? order : one));
    this.found = { ...this.found, orders };
  }

  async #read(text: string, pieces: AsyncIterable<OrderListItem[]> | []): Promise<void> {
    const orders: OrderListItem[] = [];
    let { found } = this;
    let end = 0;
    for await (const piece of pieces) {
      if (this.found !== found) return;
      orders.push(...piece);
      if (performance.now() < end) continue;
      // Whoever looks at the same orders again keeps their place among them.
      if (found?.text !== text) this.found = found = { text, orders: [...orders], isComplete: false };
      await new Promise(requestAnimationFrame);
      end = performance.now() + portion;
    }
    this.found = { text, orders, isComplete: true };
  }
}
