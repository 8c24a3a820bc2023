import { makeAutoObservable } from 'mobx';
import { loginAgreements } from '#common/agreements/loginAgreements.ts';
import { isValidPhone } from '#common/format/validation.ts';
import { logException } from '#common/logging/logException.ts';
import { accepted } from '#common/request/accepted.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { sleep } from '#common/sleep.ts';
import { showChoiceDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast, showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { resolveDigitalAccountId } from '#pages/finance/api.ts';
import { fetchSiteEstablishApply } from '#pages/site/api.ts';
import { pageOfApplication } from '#pages/site/models.ts';
import { bindWechatAccount } from './api.ts';
import {
  dropLogin,
  keepLogin,
  LoginRefusal,
  loginWithPassword,
  loginWithSmsCode,
  NoPasswordYet,
} from './login.ts';
import { type LoginData, userPhone } from './models.ts';

const loadAgreementDialog = () => import('#common/agreements/showAgreementDialog.tsx');

/** What the page asks for besides the phone number. */
export type LoginType = 'codeLogin' | 'pwdLogin';

export class LoginCodePwdController {
  loginType: LoginType;
  phone = '';
  code = '';
  password = '';
  agreementAccepted = false;
  /** A WeChat account that waits for its phone number: the next login by SMS code binds it. */
  openId?: string;
  readonly showBack: boolean;
  readonly #route: Route;
  /** From the tap until the next page stands: no second login meanwhile. */
  #busy = false;
  /** A login that is being stored: it ends with the page. */
  #unfinished?: LoginData;

  constructor(route: Route) {
    this.#route = route;
    this.showBack = route.arguments.showBack !== false;
    this.loginType = route.arguments.loginType === 'codeLogin' ? 'codeLogin' : 'pwdLogin';
    makeAutoObservable(this, { showBack: false }, { autoBind: true });
  }

  async start(): Promise<void> {
    const { offerOtherLogins } = await import('./offerOtherLogins.ts');
    await offerOtherLogins(this, this.#route);
  }

  release(): void {
    if (this.#unfinished) void dropLogin(this.#unfinished);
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

  async onForgottenTap(): Promise<void> {
    await appNavigator.push('/forget_password', { phone: this.phone });
    const { accountName } = currentAccount();
    if (!accountName) return;
    this.phone = accountName;
    this.password = '';
  }

  async onLoginTap(): Promise<void> {
    const { loginType, phone, code, password } = this;
    if (this.#busy) return;
    if (!isValidPhone(phone)) return showSuccessIconToast('请输入正确的手机号');
    if (loginType === 'codeLogin' && code.length < 6) return showSuccessIconToast('请输入验证码');
    if (!this.agreementAccepted) return this.openAgreement(0);
    if (loginType === 'codeLogin') {
      await this.signIn(() => loginWithSmsCode(phone, code), this.openId);
    } else {
      const refusal = await this.signIn(() => loginWithPassword(phone, password));
      if (refusal instanceof NoPasswordYet) await this.#suggestCode();
    }
  }

  /**
   * Every way to sign in leads through here: one at a time, and on to where the site's application stands.
   * Who leaves the page meanwhile doesn't want to be signed in any more.
   * Answers why nobody is signed in; the user has been told what the refusal says.
   */
  async signIn(login: () => Promise<LoginData>, openId?: string): Promise<LoginRefusal | undefined> {
    if (this.#busy) return;
    this.#busy = true;
    try {
      const openNext = await runWithLoading(async () => {
        const data = await login();
        if (this.#route.isOver) throw new LoginRefusal();
        this.#unfinished = data;
        await keepLogin(data);
        const isBound = !openId || (await bindWechat(openId));
        return findNextPage(isBound && (data.isFirstRegister ? '恭喜您注册成功' : '登录成功'));
      });
      if (this.#route.isOver) return;
      this.#unfinished = undefined;
      await openNext();
    } catch (error) {
      if (!(error instanceof LoginRefusal)) logException(error);
      if (this.#route.isOver) return;
      const refusal = error instanceof LoginRefusal ? error : new LoginRefusal('失败');
      if (refusal.message) showSuccessIconToast(refusal.message);
      return refusal;
    } finally {
      this.#busy = false;
    }
  }

  async #suggestCode(): Promise<void> {
    const message = '您的手机号暂未设置登录密码\n请使用验证码登录';
    const choice = await showChoiceDialog({ message, labels: ['取消', '验证码登录'] });
    if (choice === 1) this.switchTo('codeLogin');
  }

  /** The answer counts for the whole line, whichever agreement the user began with. */
  async openAgreement(index: number): Promise<void> {
    const dialog = await loadAgreementDialog().catch((error) => appNavigator.onMissingPage('协议', error));
    if (dialog) this.agreementAccepted = await dialog.showAgreementDialog(loginAgreements, index);
  }
}

/** Who can't be bound has read why, and is signed in all the same. */
async function bindWechat(openId: string): Promise<boolean> {
  return accepted(await bindWechatAccount(openId), '微信绑定失败');
}

/** Where the state of the site's application leads, and how to go there. */
async function findNextPage(welcome: string | false): Promise<() => Promise<void>> {
  const apply = await fetchSiteEstablishApply();
  const page = pageOfApplication(apply);
  if (!page) await resolveDigitalAccountId();
  return async () => {
    if (welcome && (!page || apply?.state === 'SUBMIT_APPLY')) showSuccessToast(welcome, 1);
    if (apply?.state !== 'REJECTED') await sleep(1000);
    await appNavigator.replaceAll(page ?? '/main', { apply });
  };
}
