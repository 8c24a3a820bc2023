import { makeAutoObservable, observableRef } from 'mobx';
import { accepted } from '#common/request/accepted.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { showSuccessIconToast, showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { latest } from '#kv_component_library/state/latest.ts';
import { oneAtATime } from '#kv_component_library/state/oneAtATime.ts';
import { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { fetchSiteDetail } from '#pages/site/api.ts';
import {
  countOrders,
  fetchOrderedGoodsSkus,
  fetchOrderGoodsCategories,
  queryOrderLabels,
  queryOrderPage,
  requestOrderCancel,
} from './api.ts';
import {
  type ChainOrderGoodsOption,
  type GoodsCategory,
  isGoodsOrder,
  type OrderCountStatistics,
  type OrderKind,
  type OrderListItem,
  type OrderState,
  orderKinds,
  orderStates,
} from './models.ts';
import type { OrderFilter } from './orderQuery.ts';
import { showCancelReasonSheet } from './showCancelReasonSheet.tsx';

/** A filter and what its buttons say. */
interface LabelledFilter extends OrderFilter {
  statusLabel: string;
  /** The name of the chosen goods or category; "" for all. */
  goodsLabel: string;
}

const noFilter: LabelledFilter = {
  siteGoodsType: 'energy',
  status: orderStates,
  beginTime: '',
  endTime: '',
  goodsSkuId: '',
  categoryId: null,
  statusLabel: '全部状态',
  goodsLabel: '',
};

/** The orders of one kind that the filter lets through, and what there is to filter by. */
export class ChainOrderController {
  filter: LabelledFilter = { ...noFilter, statusLabel: '订单状态' };
  /** The kinds of which the site has orders. */
  labels: (string | null)[] = [];
  /** All that the present kind has, without an entry for "all". */
  categories: GoodsCategory[] = [];
  goodsOptions: ChainOrderGoodsOption[] = [];
  /** Of energy orders only; null until those that the filter lets through have been counted. */
  counts: OrderCountStatistics | null = null;
  /** Some of the site's energy orders were paid with freight in advance. */
  hasSiteAdvance = false;
  /** The site may pay freight in advance. */
  canAdvance = false;
  readonly list = new PagedListController<OrderListItem>(async (query, showLoading) => {
    const answer = await queryOrderPage(this.filter, query, showLoading);
    return accepted(answer, '获取订单数据失败') ? (answer.data ?? {}) : null;
  });

  readonly #queryLabels = latest(queryOrderLabels);
  readonly #fetchCategories = latest(fetchOrderGoodsCategories);
  readonly #fetchGoods = latest(fetchOrderedGoodsSkus);
  readonly #count = latest(countOrders);
  readonly #once = oneAtATime();

  constructor() {
    makeAutoObservable(
      this,
      { list: false, filter: observableRef, counts: observableRef },
      { autoBind: true },
    );
  }

  /** Ahead of the user's first visit, so that the orders are there when they come. */
  start(): void {
    void this.list.reload();
    void this.loadLabels();
  }

  enter(): void {
    if (this.labels.length < 2) void this.loadLabels();
    void this.loadGoodsOptions();
    void this.#loadSite();
    const { beginTime, endTime } = this.filter;
    if (beginTime || endTime) this.filterBy({ beginTime: '', endTime: '' });
    else this.reload();
  }

  /** Every choice above the list ends here. */
  filterBy(change: Partial<LabelledFilter>, showLoading = true): void {
    this.filter = { ...this.filter, ...change };
    this.counts = null;
    void this.list.refresh(showLoading);
    void this.#loadCounts();
  }

  selectKind(siteGoodsType: OrderKind = 'energy', showLoading = true): void {
    this.filterBy({ ...noFilter, siteGoodsType }, showLoading);
    void this.loadCategories();
    void this.loadGoodsOptions();
  }

  /** Asks for the same orders again: some may have changed. */
  reload(): void {
    void this.list.update();
    void this.#loadCounts();
  }

  /** What stands around the list. */
  loadSummary(): void {
    void this.loadLabels();
    void this.#loadCounts();
  }

  /** The details of an order can change it. */
  async openOrder(order: OrderListItem): Promise<void> {
    const name = isGoodsOrder(order) ? '/mallGoodsDetailsPage' : '/order_detail';
    await appNavigator.push(name, { orderId: order.id });
    this.reload();
  }

  async cancelOrder({ id }: OrderListItem): Promise<void> {
    const reason = await showCancelReasonSheet();
    if (!id || !reason) return;
    const answer = await this.#once(() => requestOrderCancel(id, reason), id);
    if (!answer) return;
    if (accepted(answer, '取消订单失败')) showSuccessToast('取消订单成功', 2);
    this.reload();
  }

  /** A site without energy orders begins with what it has. */
  async loadLabels(): Promise<void> {
    const answer = await this.#queryLabels(orderStates);
    if (answer === 'outdated' || !answer?.ok) return;
    this.labels = answer.data ?? [];
    const [first] = this.labels;
    const only = orderKinds.find(({ value }) => value === first && this.labels.length === 1);
    // Without the loading box: the user may be on another tab.
    if (only && only.value !== this.filter.siteGoodsType) this.selectKind(only.value, false);
    else if (first) await this.loadCategories();
  }

  async loadCategories(): Promise<void> {
    const { siteGoodsType, status } = this.filter;
    const answer = await this.#fetchCategories(siteGoodsType, status);
    if (answer !== 'outdated' && answer?.ok) this.categories = answer.data ?? [];
  }

  async loadGoodsOptions(): Promise<void> {
    const { siteGoodsType, status } = this.filter;
    const answer = await this.#fetchGoods(siteGoodsType, status);
    if (answer === 'outdated' || !answer) return;
    if (answer.ok) this.goodsOptions = answer.data ?? [];
    else if (answer.message) showSuccessIconToast(answer.message);
  }

  async #loadCounts(): Promise<void> {
    // Of all orders only those count that are done.
    const status: readonly OrderState[] = this.filter.status.length > 1 ? ['paid'] : this.filter.status;
    const answer = await this.#count({ ...this.filter, status });
    if (answer === 'outdated' || !answer?.ok) return;
    this.counts = answer.data;
    this.hasSiteAdvance = !!answer.data?.existsSiteAdvanceFlag;
  }

  async #loadSite(): Promise<void> {
    const answer = await fetchSiteDetail(false);
    if (answer?.ok) this.canAdvance = !!answer.data?.viewAdvanceFlag;
  }
}
