import { makeAutoObservable, observableRef, reaction, when } from 'mobx';
import { showResult } from '#common/request/okOrShowError.ts';
import { watchInvalidation } from '#kv_component_library/navigation/invalidation.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Opener, Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { PagedListController, type PageParams } from '#kv_component_library/state/PagedListController.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchSiteDetail } from '#pages/site/api.ts';
import {
  countOrders,
  fetchOrderDetail,
  fetchOrderedGoodsSkus,
  fetchOrderGoodsCategories,
  queryOrderLabels,
  queryOrderPage,
  requestOrderCancel,
} from './api.ts';
import {
  isGoodsOrder,
  type OrderKind,
  type OrderListItem,
  type OrderState,
  orderKinds,
  orderName,
  orderStates,
} from './models.ts';
import { OrderSearchController } from './OrderSearchController.ts';
import type { OrderFilter } from './orderQuery.ts';
import { showCancelReasonSheet } from './showCancelReasonSheet.tsx';

/** A filter with the labels of its buttons. */
interface LabelledFilter extends OrderFilter {
  statusLabel: string;
  /** Label of the selected goods or category; "" if none is selected. */
  goodsLabel: string;
}

const noFilter: LabelledFilter = {
  siteGoodsType: 'energy',
  status: orderStates,
  beginTime: '',
  endTime: '',
  goodsSkuId: '',
  categoryId: '',
  statusLabel: '全部状态',
  goodsLabel: '',
};

/** The initial filter. The status button shows its title until the user selects something. */
const untouched: LabelledFilter = { ...noFilter, categoryId: null, statusLabel: '订单状态' };

/** State of the order list: the current kind of orders, the filter and its options. */
export class ChainOrderController {
  filter = untouched;
  /** Whether the tabs for the kinds of orders are shown. This doesn't change while orders are visible. */
  hasKinds = true;
  /** Whether some of the site's energy orders were paid with freight in advance. */
  hasSiteAdvance = false;
  /**
   * Untagged, unlike most lists, because hundreds of orders may be loaded. `start` watches for changes
   * instead and refetches only the changed order.
   */
  readonly list = new PagedListController('untagged', (query) => this.#readPage(query), {
    id: (order) => order.id,
    exceedsTotal: true,
    errorMessage: '获取订单数据失败',
  });
  /** The kinds of which the site has orders. */
  readonly labels = new Query('untagged', () => queryOrderLabels(orderStates));
  /** The categories of the current kind, without an entry for "all". They are reloaded together with the kinds. */
  readonly categories = new Query('untagged', () => fetchOrderGoodsCategories(this.filter), {
    isNeverStale: true,
  });
  readonly goodsOptions = new Query('untagged', () => fetchOrderedGoodsSkus(this.filter), {
    errorMessage: '获取商品失败',
  });
  /** Statistics of energy orders in `countedState`. */
  readonly counts = new Query('order', () => countOrders({ ...this.filter, status: [this.countedState] }));
  readonly site = new Query('site', fetchSiteDetail);
  readonly #unlessBusy = createBusyGuard();
  /** Whether orders were loaded. The first ones wait for the kinds, unless these take too long. */
  #hasOrders = false;

  constructor(readonly route: Route) {
    makeAutoObservable(this, { filter: observableRef }, { autoBind: true });
  }

  /** The selected state. If all states are selected, only completed orders are counted. */
  get countedState(): OrderState {
    const [state, other] = this.filter.status;
    return state && !other ? state : 'paid';
  }

  /** Loads the data before the user opens the tab for the first time. */
  start(): void {
    void this.list.refresh();
    void this.labels.load();
    void this.site.load();
    this.route.onDispose(reaction(() => this.labels.data, this.#updateKinds));
    // Keep the previous value while new statistics load.
    const showAdvance = () => {
      if (this.counts.data) this.hasSiteAdvance = !!this.counts.data.existsSiteAdvanceFlag;
    };
    this.route.onDispose(reaction(() => this.counts.data, showAdvance));
    const update = (id?: string) => {
      const order = this.list.items.find((one) => one.id === id);
      if (order) void this.#updateOrder(order);
    };
    this.route.onDispose(watchInvalidation('order', update));
  }

  onTabShown(): void {
    const { data: kinds = [], state } = this.labels;
    this.#showKinds();
    if (kinds.length < 2 && state !== 'loading') void this.labels.load();
    void this.goodsOptions.load();
    void this.site.load();
    const { beginTime, endTime } = this.filter;
    if (beginTime || endTime) {
      this.filterBy({ beginTime: '', endTime: '' });
    } else {
      void this.counts.load();
      // On a slow network, the request from the start may still be running.
      if (this.list.state !== 'loading') void this.list.refetch();
    }
  }

  /** Applies a change to the filter and reloads the list. */
  filterBy(change: Partial<LabelledFilter>): void {
    this.filter = { ...this.filter, ...change };
    this.counts.reset();
    void this.list.refresh();
    void this.counts.load();
  }

  selectKind(siteGoodsType: OrderKind = 'energy', filter = noFilter): void {
    this.filterBy({ ...filter, siteGoodsType });
    this.categories.reset();
    this.goodsOptions.reset();
    void (siteGoodsType === 'energy' ? this.goodsOptions : this.categories).load();
  }

  /** Reloads the data around the list. */
  loadSummary(): void {
    void this.labels.load();
    void this.counts.load();
  }

  /** Opens the details of an order, and updates the list afterwards because the user may have changed the order. */
  async openOrder(order: OrderListItem, from: Opener = this.route): Promise<void> {
    const name = isGoodsOrder(order) ? '/mallGoodsDetailsPage' : '/order_detail';
    await from.push(name, { orderId: order.id });
    await this.#updateOrder(order);
  }

  async cancelOrder(order: OrderListItem): Promise<void> {
    const { id } = order;
    const reason = await showCancelReasonSheet(this.route);
    if (!id || !reason) return;
    const cancel = () => runWithLoading(() => requestOrderCancel(id, reason));
    const response = await this.#unlessBusy(cancel, id);
    const outcome = { itemName: orderName(order), done: '取消订单成功', failed: '取消订单失败' };
    if (showResult(response, { ...outcome, look: 'icon' })) this.showChanged({ ...order, state: 'cancel' });
  }

  async #readPage(query: PageParams) {
    const page = await queryOrderPage(this.filter, query);
    if (!this.#hasOrders)
      await when(() => this.labels.state !== 'loading', { timeout: 3000 }).catch(() => {});
    this.#hasOrders ||= !!page?.ok;
    return page;
  }

  /**
   * Shows the tabs if there are several kinds or if the kinds couldn't be loaded, so that all orders can be
   * reached.
   */
  #showKinds(): void {
    const { data: kinds } = this.labels;
    this.hasKinds = !kinds || kinds.length > 1;
  }

  /**
   * If the site has no energy orders, selects a kind that it has. A kind selected by the user stays, unless
   * there is only one.
   */
  #updateKinds = (labels: readonly (string | null)[] = []): void => {
    if (!this.list.items.length) this.#showKinds();
    const first = orderKinds.find(({ value }) => labels.includes(value));
    const mayLeave = labels.length === 1 || this.filter === untouched;
    if (first && mayLeave && !labels.includes(this.filter.siteGoodsType))
      this.selectKind(first.value, untouched);
    else if (labels[0]) void this.categories.load();
  };

  /** Refetches only this order, however many are loaded. */
  async #updateOrder(order: OrderListItem): Promise<void> {
    if (this.route.isDisposed) return;
    const response = await fetchOrderDetail(order.id ?? '');
    const newer = response?.ok ? response.data : null;
    if (!newer) void this.list.refetch();
    else if (newer.state !== order.state) this.showChanged(newer);
  }

  /**
   * Updates the order in the list and in search results. Removes it from the list if it no longer matches the
   * filter.
   */
  showChanged(order: OrderListItem): void {
    appNavigator.findController(OrderSearchController)?.showChanged(order);
    const { status } = this.filter;
    const matches = status.some((state) => state === order.state);
    const isListed = this.list.items.some(({ id }) => id === order.id);
    // An order that was opened from the search may match the selected state only now.
    const isMissing = matches && status.length === 1 && !isListed;
    if (isMissing) void this.list.refetch();
    else if (matches) this.list.replace(order);
    else this.list.remove(order);
  }
}
