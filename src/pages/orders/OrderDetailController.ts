import { makeAutoObservable } from 'mobx';
import { showResult } from '#common/request/okOrShowError.ts';
import { errorToastIfAwaited } from '#common/request/withoutErrorToast.ts';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchSiteDetail } from '#pages/site/api.ts';
import { fetchOrderDetail, requestRefund, requestRefundCancel, requestRefundConfirm } from './api.ts';
import { ChainOrderController } from './ChainOrderController.ts';
import { type OrderState, orderName } from './models.ts';

/** State of the page with the details of an order, and the actions for refunds. */
export class OrderDetailController {
  readonly order = new Query('order', () => fetchOrderDetail(this.#orderId), {
    errorMessage: '获取订单数据失败',
  });
  /** Refetched before each refund. If that fails, the data from before is used, without an error message. */
  readonly site = new Query('untagged', errorToastIfAwaited(fetchSiteDetail));
  readonly #unlessBusy = createBusyGuard();

  constructor(readonly route: PageRoute<'/order_detail'>) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  async start(): Promise<void> {
    void this.order.load();
    // Only energy orders can be refunded on their page, not goods.
    if (this.route.name !== '/order_detail') return;
    await this.site.load(true);
    this.site.showError('获取站点信息失败');
  }

  /** Whether the platform allows this site to refund orders. */
  get allowRefund(): boolean {
    return !!this.site.data?.allowOrderRefund;
  }

  startRefund(): Promise<void> {
    return this.#unlessBusy(async () => {
      // The platform may have withdrawn the permission since the page was opened.
      if ((await fetchWithLoading(this.route, () => this.site.load())) === null) return;
      if (!this.allowRefund) showToast('当前订单不可退款，请联系客服处理');
      else if (await this.#confirmRefund())
        await this.#change(requestRefund, 'refund', ['退款成功', '退款失败']);
    });
  }

  confirmRefund(): Promise<void> {
    return this.#unlessBusy(async () => {
      if (await this.#confirmRefund())
        await this.#change(requestRefundConfirm, 'refund', ['退款成功', '退款失败']);
    });
  }

  cancelRefund(): Promise<void> {
    return this.#unlessBusy(() =>
      this.#change(requestRefundCancel, 'paid', ['取消退款成功', '取消退款失败']),
    );
  }

  get #orderId(): string {
    return this.route.arguments.orderId ?? '';
  }

  #confirmRefund(): Promise<boolean> {
    return showConfirmDialog(this.route, '确定退款?退款后已支付的订单金额会返还车主。', '退款');
  }

  async #change(
    request: typeof requestRefund,
    state: OrderState,
    [done, failed]: readonly [string, string],
  ): Promise<void> {
    const order = this.order.data;
    const response = await runWithLoading(() => request(this.#orderId));
    const isDone = showResult(response, { itemName: order ? orderName(order) : '', done, failed });
    // Show the new state at once, together with the success message. The rest follows with the refetch.
    if (order && isDone) {
      this.order.data = { ...order, state };
      // The user may already have gone back to the list.
      appNavigator.findController(ChainOrderController)?.showChanged(this.order.data);
    }
  }
}
