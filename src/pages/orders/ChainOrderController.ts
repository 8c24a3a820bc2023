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
  orderKinds,
  orderName,
  orderStates,
} from './models.ts';
import { OrderSearchController } from './OrderSearchController.ts';
import type { OrderFilter } from './orderQuery.ts';
import { showCancelReasonSheet } from './showCancelReasonSheet.tsx';

/** A filter and what its buttons say. */
interface LabelledFilter extends OrderFilter {
  statusLabel: string;
  /** What was chosen of goods or categories; "" as long as nothing was. */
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

/** Until the user chooses a kind or filters, the button says what it is about. */
const untouched: LabelledFilter = { ...noFilter, categoryId: null, statusLabel: '订单状态' };

/** The orders of one kind that the filter lets through, and what there is to filter by. */
export class ChainOrderController {
  filter = untouched;
  /** Kinds to switch between. Above orders in sight, the switch neither comes nor goes. */
  hasKinds = true;
  /** Some of the site's energy orders were paid with freight in advance. */
  hasSiteAdvance = false;
  /**
   * Most lists name their subject, to be asked anew when it changes. Here hundreds of orders may have been read: `start`
   * follows the changes, and asks only for the order that each is about.
   */
  readonly list = new PagedListController('untagged', (query) => this.#readPage(query), {
    id: (order) => order.id,
    exceedsTotal: true,
    errorMessage: '获取订单数据失败',
  });
  /** The kinds of which the site has orders. */
  readonly labels = new Query('untagged', () => queryOrderLabels(orderStates));
  /** All that the present kind has, without an entry for "all". They are asked for anew with the kinds. */
  readonly categories = new Query('untagged', () => fetchOrderGoodsCategories(this.filter), {
    isNeverStale: true,
  });
  readonly goodsOptions = new Query('untagged', () => fetchOrderedGoodsSkus(this.filter), {
    errorMessage: '获取商品失败',
  });
  /** Of energy orders only. Of all of them those count that are done. */
  readonly counts = new Query('order', () => {
    const { status } = this.filter;
    return countOrders({ ...this.filter, status: status.length > 1 ? ['paid'] : status });
  });
  readonly site = new Query('site', fetchSiteDetail);
  readonly #unlessBusy = createBusyGuard();
  /** Some have been read. The first ones wait for the kinds, unless these take too long. */
  #hasOrders = false;

  constructor(readonly route: Route) {
    makeAutoObservable(this, { filter: observableRef }, { autoBind: true });
  }

  /** Ahead of the user's first visit, so that the orders are there when they come. */
  start(): void {
    void this.list.refresh();
    void this.labels.load();
    void this.site.load();
    this.route.onDispose(reaction(() => this.labels.data, this.#updateKinds));
    // While others are asked for, what there is to see about them stays.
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
      // On a slow network, what the start has asked for is still on its way.
      if (this.list.state !== 'loading') void this.list.refetch();
    }
  }

  /** Every choice above the list ends here. */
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

  /** What stands around the list. */
  loadSummary(): void {
    void this.labels.load();
    void this.counts.load();
  }

  /** The details of an order can change it. */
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

  /** While the kinds can't be had, none must be out of reach. */
  #showKinds(): void {
    const { data: kinds } = this.labels;
    this.hasKinds = !kinds || kinds.length > 1;
  }

  /** A site without energy orders begins with what it has. A chosen kind stays while there is more than one. */
  #updateKinds = (labels: readonly (string | null)[] = []): void => {
    if (!this.list.items.length) this.#showKinds();
    const first = orderKinds.find(({ value }) => labels.includes(value));
    const mayLeave = labels.length === 1 || this.filter === untouched;
    if (first && mayLeave && !labels.includes(this.filter.siteGoodsType))
      this.selectKind(first.value, untouched);
    else if (labels[0]) void this.categories.load();
  };

  /** Asks for this one only, however many have been read. */
  async #updateOrder(order: OrderListItem): Promise<void> {
    if (this.route.isDisposed) return;
    const response = await fetchOrderDetail(order.id ?? '');
    const newer = response?.ok ? response.data : null;
    if (!newer) void this.list.refetch();
    else if (newer.state !== order.state) this.showChanged(newer);
  }

  /** Wherever the order stands. One that the filter lets through no more leaves the list. */
  showChanged(order: OrderListItem): void {
    appNavigator.findController(OrderSearchController)?.showChanged(order);
    if (this.filter.status.some((state) => state === order.state)) this.list.replace(order);
    else this.list.remove(order);
  }
}
