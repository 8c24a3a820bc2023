import { makeAutoObservable } from 'mobx';
import { type Answer, expiredCode } from '#common/request/request.ts';
import { showActionDialog, showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { latest } from '#kv_component_library/state/latest.ts';
import { oneAtATime } from '#kv_component_library/state/oneAtATime.ts';
import { fetchOrderDetail, fetchWriteOffOrder, writeOffOrder } from '#pages/orders/api.ts';
import { showWriteOffConfirmDialog } from './showWriteOffConfirmDialog.tsx';

const failed = '核销失败';
/** So many ms after its answer got lost, a request is no longer on its way. */
const settlingTime = 10_000;

/** Finds the order behind a driver's code, shows it, and writes it off. */
export class WriteOffController {
  code = '';
  readonly #find = latest(fetchWriteOffOrder);
  readonly #once = oneAtATime();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  setCode(code: string): void {
    this.code = code;
  }

  async lookupWriteOffOrder(writeOffNumber: string): Promise<void> {
    const isWaiting = appNavigator.beginWait();
    const answer = await this.#find(writeOffNumber);
    if (!answer || answer === 'outdated' || !isWaiting()) return;
    if (!answer.ok) return showRefusal(answer);
    const order = answer.data;
    if (!order?.id) return showTipDialog(failed);
    if (await showWriteOffConfirmDialog(order)) await this.confirmWriteOff(order.id);
  }

  async confirmWriteOff(orderId: string): Promise<void> {
    const answer = await this.#once(() => writeOffOrder(orderId), orderId);
    if (answer === undefined) return;
    if (answer?.ok) showSuccessToast('核销成功');
    else if (answer) await showRefusal(answer);
    else await this.#findOut(orderId);
  }

  /** The request or its answer got lost: nobody may hand out goods, or refuse them, on a guess. */
  async #findOut(orderId: string): Promise<void> {
    const lostAt = Date.now();
    let asksAgain: boolean | undefined = true;
    while (asksAgain) {
      const isSettled = Date.now() - lostAt > settlingTime;
      const answer = await fetchOrderDetail(orderId);
      if (answer?.code === expiredCode) return;
      const order = answer?.ok ? answer.data : null;
      if (order?.state === 'paid') return showSuccessToast('核销成功');
      if (order && isSettled) return showTipDialog('网络异常，该订单尚未核销，请重新核销。');
      asksAgain = await showActionDialog({
        title: '提示',
        message: '网络异常，暂时无法确认该订单是否已核销。',
        confirmText: '重新查询',
      });
    }
  }
}

/** Says why a service refuses; that a login has expired is known already. */
async function showRefusal({ code, message }: Answer<unknown>): Promise<void> {
  if (code !== expiredCode) await showTipDialog(message || failed);
}
