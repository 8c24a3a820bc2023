import { makeAutoObservable, observableRef } from 'mobx';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { oneAtATime } from '#kv_component_library/state/oneAtATime.ts';
import { fetchSiteDetail } from '#pages/site/api.ts';
import { fetchOrderDetail, requestRefund, requestRefundCancel, requestRefundConfirm } from './api.ts';
import { isGoodsOrder, type OrderDetailModel } from './models.ts';

/** One order, and what the site can do about the money for it. */
export class OrderDetailController {
  /** Undefined until the service has answered, null when that failed. */
  order: OrderDetailModel | null | undefined = undefined;
  /** The platform lets this site pay money back. */
  allowRefund = false;
  readonly #orderId: string;
  readonly #once = oneAtATime();

  constructor(route: Route) {
    this.#orderId = String(route.arguments.orderId ?? '');
    makeAutoObservable(this, { order: observableRef }, { autoBind: true });
  }

  /** Asks for the order and the right to give money back; later again for what has not come. */
  async start(): Promise<void> {
    if (!this.order) await this.load();
    if (this.order && !isGoodsOrder(this.order)) await this.loadSiteFlag(false);
  }

  async load(): Promise<void> {
    const answer = await fetchOrderDetail(this.#orderId);
    if (answer?.ok) this.order = answer.data;
    else this.order ??= null;
    if (answer && !answer.ok) showToast(answer.message || '获取订单数据失败');
  }

  async loadSiteFlag(showLoading: boolean): Promise<void> {
    const answer = await fetchSiteDetail(showLoading);
    if (answer?.ok) this.allowRefund = !!answer.data?.allowOrderRefund;
  }

  startRefund(): Promise<void> {
    return this.#once(async () => {
      // The platform may have forbidden it since the page was opened.
      await this.loadSiteFlag(true);
      if (!this.allowRefund) showToast('当前订单不可退款，请联系客服处理');
      else if (await askForRefund()) await this.#send(requestRefund, '退款');
    });
  }

  confirmRefund(): Promise<void> {
    return this.#once(async () => {
      if (await askForRefund()) await this.#send(requestRefundConfirm, '退款');
    });
  }

  cancelRefund(): Promise<void> {
    return this.#once(() => this.#send(requestRefundCancel, '取消退款'));
  }

  async #send(request: typeof requestRefund, name: string): Promise<void> {
    const answer = await request(this.#orderId);
    if (answer) showToast(answer.ok ? `${name}成功` : answer.message || `${name}失败`);
    // Also without an answer: perhaps only that got lost, and the order tells.
    await this.load();
  }
}

const askForRefund = () =>
  showActionDialog({
    title: '提示',
    message: '确定退款?退款后已支付的订单金额会返还车主。',
    confirmText: '退款',
    cancelText: '取消',
  });
