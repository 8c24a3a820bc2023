import { makeAutoObservable } from 'mobx';
import { loginAgreements } from '#common/agreements/loginAgreements.ts';
import { isValidPhone } from '#common/format/validation.ts';
import { logError } from '#common/logging/logError.ts';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { sleep } from '#common/sleep.ts';
import { showChoiceDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import {
  showResultToast,
  showSuccessIconToast,
  showSuccessToast,
} from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { resolveDigitalAccountId } from '#pages/finance/api.ts';
import { pageOfApplication } from '#pages/site/models.ts';
import { bindWechatAccount } from './api.ts';
import {
  type Login,
  LoginError,
  loadLogin,
  loginWithPassword,
  loginWithSmsCode,
  NoPasswordYet,
  saveLogin,
} from './login.ts';
import { type LoginData, userPhone } from './models.ts';

const loadAgreementDialog = () => import('#common/agreements/showAgreementDialog.tsx');

/** Whether the user logs in with an SMS code or a password. */
export type LoginType = 'codeLogin' | 'pwdLogin';

export class LoginCodePwdController {
  loginType: LoginType;
  phone = '';
  code = '';
  password = '';
  agreementAccepted = false;
  /** Id of a WeChat account without a phone number. The next login by SMS code binds it to the number. */
  openId?: string;
  readonly showBack: boolean;
  readonly #unlessBusy = createBusyGuard();

  constructor(readonly route: PageRoute<'/login_code_pwd'>) {
    this.showBack = route.arguments.showBack !== false;
    this.loginType = route.arguments.loginType ?? 'pwdLogin';
    makeAutoObservable(this, {}, { autoBind: true });
  }

  switchTo(loginType: LoginType): void {
    this.loginType = loginType;
  }

  typePhone(text: string): void {
    this.phone = text;
  }

  typeCode(text: string): void {
    this.code = text;
  }

  typePassword(text: string): void {
    this.password = text;
  }

  toggleAgreement(): void {
    this.agreementAccepted = !this.agreementAccepted;
  }

  leavePhone(): void {
    if (isValidPhone(this.phone)) void userPhone.save(this.phone);
  }

  onForgottenTap(): void {
    void this.route.push('/forget_password', { phone: this.phone });
  }

  async onLoginTap(): Promise<void> {
    const { loginType, phone, code, password } = this;
    if (!isValidPhone(phone)) return showSuccessIconToast('请输入正确的手机号');
    if (loginType === 'codeLogin' && code.length < 6) return showSuccessIconToast('请输入验证码');
    if (!this.agreementAccepted) return this.openAgreement(0);
    if (loginType === 'codeLogin') {
      await this.signIn(() => loginWithSmsCode(phone, code), this.openId);
    } else {
      const loginError = await this.signIn(() => loginWithPassword(phone, password));
      if (loginError instanceof NoPasswordYet) await this.#suggestCode();
    }
  }

  /**
   * Runs a login; all ways to log in use this. If the user goes back while it is running, the login is
   * cancelled and nothing is stored. Returns an error if nobody was logged in. Its message was already shown.
   */
  signIn(login: () => Promise<LoginData>, openId?: string): Promise<LoginError | undefined> {
    return this.#unlessBusy(async () => {
      try {
        const loaded = await fetchWithLoading(this.route, async () => loadLogin(await login()));
        if (loaded) await enter(loaded, openId);
      } catch (error) {
        if (!(error instanceof LoginError)) logError(`保存用户信息失败: ${error}`);
        const loginError = error instanceof LoginError ? error : new LoginError('失败');
        if (loginError.message) showResultToast(loginError.message, 'cross');
        return loginError;
      }
    });
  }

  async #suggestCode(): Promise<void> {
    const message = '您的手机号暂未设置登录密码\n请使用验证码登录';
    const choice = await showChoiceDialog(this.route, { message, labels: ['取消', '验证码登录'] });
    if (choice === 1) this.switchTo('codeLogin');
  }

  /** The user's decision applies to all agreements, whichever one was opened. */
  async openAgreement(index: number): Promise<void> {
    const dialog = await loadAgreementDialog().catch((error) => appNavigator.onMissingPage('协议', error));
    if (dialog) {
      this.agreementAccepted = await dialog.showAgreementDialog(this.route, loginAgreements, index);
    }
  }
}

/** Stores the login and opens the page that matches the state of the site's application. */
async function enter(login: Login, openId?: string): Promise<void> {
  await saveLogin(login);
  // If binding the WeChat account fails, the reason is shown, and the user is logged in nevertheless.
  const isBound =
    !openId || okOrShowError(await runWithLoading(() => bindWechatAccount(openId)), '微信绑定失败');
  const { application, isFirstRegister } = login;
  const apply = okOrShowError(application, '接口异常') ? application.data : null;
  const page = pageOfApplication(apply);
  if (page === '/main') void resolveDigitalAccountId();
  if (isBound && (page === '/main' || apply?.state === 'SUBMIT_APPLY')) {
    showSuccessToast(isFirstRegister ? '恭喜您注册成功' : '登录成功', 1);
  }
  if (apply?.state !== 'REJECTED') await sleep(1000);
  await appNavigator.replaceAll(page, { apply });
}
