import { makeAutoObservable } from 'mobx';
import { showErrorDialog } from '#common/request/showErrorDialog.ts';
import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import {
  fetchWithLoading,
  runWithLoading,
  userStoppedWaiting,
} from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { fetchWriteOffOrder, writeOffOrder } from '#pages/orders/api.ts';
import { orderName, type WriteOffOrder } from '#pages/orders/models.ts';
import { showWriteOffConfirmDialog } from './showWriteOffConfirmDialog.tsx';

const failed = '核销失败';

/** Looks up the order for a driver's code, asks for confirmation, and writes the order off (marks it as redeemed). */
export class WriteOffController {
  code = '';
  /** Whether an order was found since the code was typed. If so, the user probably types another code next. */
  expectsNextCode = false;
  readonly #unlessBusy = createBusyGuard();
  /**
   * The last code that was typed or scanned. Cleared by the first response, so that a second lookup of the same code
   * that is already in flight shows nothing.
   */
  #newestCode = '';

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  setCode(code: string): void {
    this.code = code;
    this.expectsNextCode = false;
    this.#newestCode = code;
  }

  async lookupWriteOffOrder(writeOffNumber: string): Promise<void> {
    this.#newestCode = writeOffNumber;
    const response = await fetchWithLoading(this.route, () => fetchWriteOffOrder(writeOffNumber));
    // The keyboard stays open meanwhile, so the user may have noticed a mistake and changed the code.
    if (!response || writeOffNumber !== this.#newestCode) return;
    this.#newestCode = '';
    if (!response.ok) return showErrorDialog(response, failed);
    const order = response.data;
    if (!order?.id) return showTipDialog(this.route, '未找到该订单');
    this.expectsNextCode = true;
    if (await showWriteOffConfirmDialog(this.route, order)) await this.#writeOff(order);
  }

  async #writeOff(order: WriteOffOrder): Promise<void> {
    const id = order.id ?? '';
    const response = await this.#unlessBusy(
      () => runWithLoading(() => withoutErrorToast(() => writeOffOrder(id))),
      id,
    );
    if (!response) return;
    // Name the order, because the user may already be serving the next driver.
    const itemName = orderName(order);
    if (response.ok) showSuccessToast(userStoppedWaiting(response) ? `${itemName}\n核销成功` : '核销成功');
    else await showErrorDialog(response, failed, itemName);
  }
}
