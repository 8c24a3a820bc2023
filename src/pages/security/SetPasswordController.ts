import { makeAutoObservable } from 'mobx';
import { flagPreference } from '#common/preferences.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { NewPassword } from './NewPassword.ts';
import { PhoneProof } from './PhoneProof.ts';
import { saveLoginPassword } from './saveLoginPassword.ts';
import { saveOnce } from './saveOnce.ts';

/** Whether the user has skipped setting a login password. */
const setPasswordSkipped = flagPreference('_toNext', 'login');

/** State of the page on which a user without a login password can set one after logging in. */
export class SetPasswordController {
  readonly proof = new PhoneProof(SmsType.firstPassword, currentAccount().accountName);
  readonly newPassword = new NewPassword('login');
  readonly submit = saveOnce(
    () => this.#savePassword(),
    () => this.route.close(),
  );

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  skip(): void {
    this.route.close();
    void setPasswordSkipped.save(true);
  }

  async #savePassword(): Promise<boolean> {
    const { proof, newPassword } = this;
    if (!newPassword.check() || !proof.check()) return false;
    const change = { ...proof, password: newPassword.password };
    return saveLoginPassword(change, { waiting: '设置中...', done: '修改成功' });
  }
}
