import { loginAgreements } from '#common/agreements/loginAgreements.ts';
import { flagPreference } from '#common/preferences.ts';
import { settings } from '#common/settings.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { OneTapCode, type OneTapEvent, type OneTapLogin, type OneTapPage } from '#native/oneTapLogin.ts';
import type { LoginCodePwdController, LoginType } from './LoginCodePwdController.ts';
import { loginWithOneTap } from './login.ts';

const timeout = 10_000;

/** True once the carrier has returned the number in advance. From then on, its page opens without a delay. */
const numberFetched = flagPreference('_preLogin', 'phone');

const otherWays: Record<string, LoginType> = { 密码登录: 'pwdLogin', 验证码登录: 'codeLogin' };

const loginPage: OneTapPage = {
  button: '本机号码一键注册/登录',
  links: Object.keys(otherWays),
  consent: {
    before: '登录代表您已阅读并同意',
    agreements: loginAgreements,
    after: '并使用本机号码注册或登录。',
  },
  timeout,
};

const bindingPage: OneTapPage = { button: '一键绑定', links: ['绑定其他手机号'], timeout };

/** Offers one-tap login with the number of the phone's SIM card while the login page is open. */
export class OneTapSignIn {
  constructor(
    readonly login: LoginCodePwdController,
    /** Undefined if the app was built without the carrier's SDK. In that case, one-tap login isn't offered. */
    readonly carrier: OneTapLogin | undefined,
  ) {}

  async start(): Promise<void> {
    const { carrier } = this;
    if (!carrier) return;
    this.login.route.onDispose(() => void carrier.closePage());
    const options = { appKey: settings.oneTapKey, channel: 'developer-default', timeout };
    if ((await carrier.setUp(options)).code !== OneTapCode.setUp) return;
    void this.#fetchNumber(carrier);
    await this.#openLoginPage();
  }

  /**
   * Finds the phone number for a WeChat account: from the carrier, or by asking the user to log in with an
   * SMS code.
   */
  async bindWechat(jsCode: string, openId: string, isSecondTime = false): Promise<void> {
    // Set in advance, in case the carrier's page ends without a result. The next login by SMS code then binds
    // the account.
    this.login.switchTo('codeLogin');
    this.login.openId = openId;
    const event = await this.#open(bindingPage);
    if (!event) return showToast('请输入绑定手机号！');
    if (event.code === OneTapCode.tryAgain && !isSecondTime) return this.bindWechat(jsCode, openId, true);
    await this.#signIn(event, jsCode, openId);
  }

  async #openLoginPage(): Promise<void> {
    const { login } = this;
    // Don't interrupt a user who is typing.
    if (document.activeElement?.closest('[data-field]') || !login.route.isOnTop) return;
    const event = await this.#open(loginPage);
    if (!event) return;
    const otherWay = otherWays[event.link ?? ''];
    if (otherWay) login.switchTo(otherWay);
    if (event.code === OneTapCode.tryAgain) login.route.after(5000, () => void this.#openLoginPage());
    await this.#signIn(event);
  }

  /** Opens the carrier's page and returns its result, or undefined if one-tap login isn't available at the moment. */
  async #open(page: OneTapPage): Promise<OneTapEvent | undefined> {
    const { carrier } = this;
    if (!carrier || !(await carrier.isAvailable()).result || this.login.route.isDisposed) return undefined;
    const event = await carrier.openPage(page);
    if (event.code === OneTapCode.notACustomer) showToast('不是一键登录用户');
    if (event.code === OneTapCode.numberOutdated) await carrier.forgetNumber();
    return event;
  }

  async #signIn({ code, message: token }: OneTapEvent, jsCode?: string, openId?: string): Promise<void> {
    if (code !== OneTapCode.allowed || !token) return;
    await this.login.signIn(() => loginWithOneTap(token, jsCode), openId);
  }

  async #fetchNumber(carrier: OneTapLogin): Promise<void> {
    if (numberFetched.read() || !(await carrier.isAvailable()).result) return;
    const { code } = await carrier.fetchNumber({ timeout });
    if (code === OneTapCode.numberFetched) await numberFetched.save(true);
    if (code === OneTapCode.numberOutdated) await carrier.forgetNumber();
  }
}
