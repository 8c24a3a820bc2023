import { makeAutoObservable } from 'mobx';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { fetchSceneInfo } from '#pages/account/api.ts';
import { changeTradePassword, setTradePassword } from './api.ts';
import { NewPassword } from './NewPassword.ts';
import { openAuthPayPwd } from './openAuthPayPwd.ts';
import { PhoneProof } from './PhoneProof.ts';
import { saveOnce } from './saveOnce.ts';

export class SetPayPwdController {
  /** Whether there already is a trade password, which the page then changes. */
  readonly isSet: boolean;
  readonly upView: string | undefined;
  readonly proof: PhoneProof;
  readonly newPassword = new NewPassword('trade', 'anything');
  readonly submit = saveOnce(
    () => this.#save(),
    () => this.#goOn(),
  );
  #isSaved = false;

  constructor(readonly route: PageRoute<'/set_pay_pwd'>) {
    this.isSet = route.arguments.isSet ?? false;
    this.upView = route.arguments.upView;
    const businessType = this.isSet ? SmsType.resetTradePassword : SmsType.setTradePassword;
    this.proof = new PhoneProof(businessType, mainAccount().accountName);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  get canSubmit(): boolean {
    return this.proof.isTyped && this.newPassword.isTyped;
  }

  /**
   * Whether the user has to enter the new trade password on the next page. True if they set their first one
   * during an action with the site's money, but not if they did so in the settings or before opening the
   * withdrawal page.
   */
  get #needsProof(): boolean {
    const { isSet, upView } = this;
    const isForWithdrawal = upView === 'mine' && this.route.arguments.type === 'withdrawal';
    return !isSet && !isForWithdrawal && upView !== 'setting';
  }

  leave(): void {
    const isDone = this.#isSaved && !this.#needsProof;
    this.route.close(isDone && this.upView === 'setting' ? undefined : isDone);
  }

  async #save(): Promise<boolean> {
    const { proof, newPassword, isSet } = this;
    if (!proof.check() || !newPassword.check()) return false;
    const send = isSet ? changeTradePassword : setTradePassword;
    const response = await runWithLoading(
      () => send(newPassword.password, proof),
      isSet ? '修改中...' : '设置中...',
    );
    this.#isSaved = okOrShowError(response);
    if (this.#isSaved) showSuccessToast('操作成功');
    return this.#isSaved;
  }

  async #goOn(): Promise<void> {
    const { route, upView } = this;
    if (!this.#needsProof) return this.leave();
    const response = await fetchWithLoading(route, fetchSceneInfo);
    if (okOrShowError(response)) route.close(await openAuthPayPwd(route, upView));
  }
}
