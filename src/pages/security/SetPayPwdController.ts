import { fetchAccountSceneInfo } from '#common/session/accountSceneInfo.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import { runWithLoading } from '#kv_component_library/LoadingOverlay.tsx';
import type { Route } from '#kv_component_library/Route.ts';
import { showSuccessToast } from '#kv_component_library/toast.tsx';
import { accepted } from './accepted.ts';
import { changeTradePassword, openAuthPayPwd, setTradePassword } from './api.ts';
import { NewPassword } from './NewPassword.ts';
import { PhoneProof } from './PhoneProof.ts';
import { saveOnce } from './saveOnce.ts';

export class SetPayPwdController {
  /** There is a trade password: the page changes it. */
  readonly isSet: boolean;
  readonly upView: string | undefined;
  readonly proof: PhoneProof;
  readonly newPassword = new NewPassword('trade');
  readonly submit = saveOnce(
    () => this.#save(),
    () => this.#goOn(),
  );
  readonly #route: Route;

  constructor(route: Route) {
    this.#route = route;
    this.isSet = route.arguments.isSet === true;
    this.upView = route.arguments.upView as string | undefined;
    const businessType = this.isSet ? SmsType.resetTradePassword : SmsType.setTradePassword;
    this.proof = new PhoneProof(businessType, mainAccount().accountName);
  }

  get canSubmit(): boolean {
    return this.proof.isTyped && this.newPassword.isTyped;
  }

  leave = (): void => this.#route.close(false);

  async #save(): Promise<boolean> {
    const { proof, newPassword, isSet } = this;
    if (!proof.check() || !newPassword.check()) return false;
    const send = isSet ? changeTradePassword : setTradePassword;
    const answer = await runWithLoading(
      () => send(newPassword.password, proof),
      isSet ? '修改中...' : '设置中...',
    );
    if (!accepted(answer)) return false;
    showSuccessToast('操作成功');
    return true;
  }

  /** Who sets the first trade password to do something with the site's money goes on to prove it. */
  async #goOn(): Promise<void> {
    const { isSet, upView } = this;
    const route = this.#route;
    if (upView === 'setting') return route.close();
    if (isSet || (upView === 'mine' && route.arguments.type === 'withdrawal')) return route.close(true);
    const isKnown = accepted(await fetchAccountSceneInfo(mainAccount().accountName, true));
    if (isKnown && !route.isOver) route.close(await openAuthPayPwd({ upView }));
  }
}
