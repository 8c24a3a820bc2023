import { makeAutoObservable } from 'mobx';
import { currentAccount } from '#common/session/accounts.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { NewPassword } from './NewPassword.ts';
import { PhoneProof } from './PhoneProof.ts';
import { requireNewLogin } from './requireNewLogin.ts';
import { saveLoginPassword } from './saveLoginPassword.ts';
import { saveOnce } from './saveOnce.ts';

/** How users prove their identity before they set a new password. */
export type LoginPwdSetType = 'sms' | 'oldPwd';

/** State of the page that changes the login password, or sets one if there is none. Opened from the settings. */
export class SetLoginPwdController {
  /** Whether the account already has a login password. */
  readonly isSet: boolean;
  readonly setType: LoginPwdSetType;
  readonly proof: PhoneProof;
  oldPassword = '';
  readonly newPassword = new NewPassword('login', 'equal ones');
  readonly submit = saveOnce(() => this.#save(), requireNewLogin);

  constructor(route: PageRoute<'/set_login_pwd_view'>) {
    this.isSet = route.arguments.isSet ?? false;
    this.setType = route.arguments.setType ?? 'sms';
    const businessType = this.isSet ? SmsType.resetLoginPassword : SmsType.setLoginPassword;
    this.proof = new PhoneProof(businessType, currentAccount().accountName);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  typeOldPassword(text: string): void {
    this.oldPassword = text;
  }

  get canSubmit(): boolean {
    const isProofTyped = this.setType === 'oldPwd' ? this.oldPassword !== '' : this.proof.isTyped;
    return isProofTyped && this.newPassword.isTyped;
  }

  async #save(): Promise<boolean> {
    const { proof, oldPassword, newPassword, isSet, setType } = this;
    if (!newPassword.check()) return false;
    const change = { ...proof, oldPassword, password: newPassword.password };
    const waiting = isSet || setType === 'oldPwd' ? '修改中...' : '设置中...';
    return saveLoginPassword(change, { waiting, done: '操作成功' });
  }
}
