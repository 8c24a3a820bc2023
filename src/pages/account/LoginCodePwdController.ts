import { makeAutoObservable } from 'mobx';
import { isValidPhone } from '#common/format/validation.ts';
import { logException } from '#common/logging/logException.ts';
import { clearSessionPreferences } from '#common/session/loginState.ts';
import { showActionDialog } from '#kv_component_library/dialogs.tsx';
import { runWithLoading } from '#kv_component_library/LoadingOverlay.tsx';
import { appNavigator } from '#kv_component_library/Navigator.ts';
import type { Route } from '#kv_component_library/Route.ts';
import { showSuccessIconToast, showSuccessToast } from '#kv_component_library/toast.tsx';
import { resolveDigitalAccountId } from '#pages/finance/api.ts';
import { fetchSiteEstablishApply } from '#pages/site/api.ts';
import { pageOfApplication } from '#pages/site/models.ts';
import { LoginRefusal, loginWithPassword } from './login.ts';
import { userPhone } from './models.ts';

export class LoginCodePwdController {
  phone = '';
  password = '';
  passwordVisible = false;
  agreementAccepted = false;
  readonly showBack: boolean;
  readonly #route: Route;
  /** From the tap until the next page stands: no second login meanwhile. */
  #busy = false;

  constructor(route: Route) {
    this.#route = route;
    this.showBack = route.arguments.showBack !== false;
    makeAutoObservable(this, { showBack: false }, { autoBind: true });
  }

  /** Numbers are pasted as "+86 138 0000 0001" too. */
  typePhone(text: string): void {
    const digits = text.replace(/\D/g, '');
    this.phone = digits.replace(/^86(?=1\d{10})/, '').slice(0, 11);
  }

  typePassword(text: string): void {
    this.password = text.replace(/[^0-9a-zA-Z]/g, '');
  }

  togglePassword(): void {
    this.passwordVisible = !this.passwordVisible;
  }

  toggleAgreement(): void {
    this.agreementAccepted = !this.agreementAccepted;
  }

  leavePhone(): void {
    if (isValidPhone(this.phone)) void userPhone.save(this.phone);
  }

  async onLoginTap(): Promise<void> {
    if (this.#busy) return;
    if (!isValidPhone(this.phone)) return showSuccessIconToast('请输入正确的手机号');
    if (!this.agreementAccepted) return this.#askAgreementConsent();
    this.#busy = true;
    try {
      const openNext = await runWithLoading(() => this.#login());
      // Who has left the page meanwhile doesn't want to be signed in any more.
      if (this.#route.isOver) await clearSessionPreferences();
      else await openNext();
    } catch (error) {
      if (!(error instanceof LoginRefusal)) logException(error);
      const text = error instanceof LoginRefusal ? error.message : '失败';
      if (text) showSuccessIconToast(text);
    } finally {
      this.#busy = false;
    }
  }

  async #askAgreementConsent(): Promise<void> {
    const accepted = await showActionDialog({
      title: '提示',
      message: '请您阅读并同意\n《用户注册与服务协议》\n《隐私政策》',
      confirmText: '同意',
      cancelText: '不同意',
    });
    if (accepted) this.agreementAccepted = true;
  }

  /** Answers how to go on from here: by the state of the site's application. */
  async #login(): Promise<() => Promise<void>> {
    // An SMS code for this purpose is good for signing in only.
    const smsType = 'TrovikAppRegister';
    const { isFirstRegister } = await loginWithPassword({
      phone: this.phone,
      password: this.password,
      smsType,
    });
    const welcome = isFirstRegister ? '恭喜您注册成功' : '登录成功';
    const apply = await fetchSiteEstablishApply();
    const page = pageOfApplication(apply);
    if (!page) await resolveDigitalAccountId();
    return async () => {
      if (!page || apply?.state === 'SUBMIT_APPLY') showSuccessToast(welcome, 1);
      if (apply?.state !== 'REJECTED') await new Promise((resolve) => setTimeout(resolve, 1000));
      await appNavigator.replaceAll(page ?? '/main', page ? { apply } : { fromLogin: true });
    };
  }
}
