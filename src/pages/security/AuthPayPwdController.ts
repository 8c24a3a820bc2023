import { makeAutoObservable } from 'mobx';
import { sessionExpiredCode } from '#common/request/request.ts';
import { confirmCallHotline } from '#common/views/confirmCallHotline.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { checkTradePassword } from './api.ts';
import { openSetPayPwd } from './openSetPayPwd.ts';

export class AuthPayPwdController {
  entry = '';
  readonly #upView: string | undefined;
  readonly #unlessBusy = createBusyGuard();

  constructor(readonly route: PageRoute<'/auth_pay_pwd_view'>) {
    this.#upView = route.arguments.upView;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Stores the entered digits and verifies the password once it has six. Ignores input during the verification. */
  type(digits: string): Promise<void> {
    return this.#unlessBusy(async () => {
      this.entry = digits;
      if (digits.length === 6) await this.#verifyTradePassword();
    });
  }

  leave(): void {
    // If the home page has asked for the password, return there and close all pages in between.
    if (this.#upView === 'home') appNavigator.popUntil('/main');
    this.route.close(false);
  }

  async openForgotPassword(): Promise<void> {
    await openSetPayPwd(this.route, { isSet: true, upView: this.#upView });
    this.entry = '';
  }

  async #verifyTradePassword(): Promise<void> {
    const response = await fetchWithLoading(this.route, () => checkTradePassword(this.entry));
    if (!response) return;
    if (response.ok) return this.#succeed();
    if (response.code === sessionExpiredCode) {
      this.route.after(2500, () => this.route.close(false));
      return;
    }
    const choice = await showActionDialog(this.route, {
      title: '交易密码错误',
      message: response.message,
      confirmText: '重试',
      cancelText: '忘记密码',
    });
    if (choice === 'confirmed') this.entry = '';
    if (choice === 'cancelled') void this.openForgotPassword();
  }

  async #succeed(): Promise<void> {
    if (this.#upView !== 'settlementCheck') return this.route.close(true);
    await confirmCallHotline(this.route, '如需开票，请联系平台客服', '支付成功');
  }
}
