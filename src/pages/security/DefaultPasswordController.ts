import { currentAccount } from '#common/session/accounts.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { NewPassword } from './NewPassword.ts';
import { PhoneProof } from './PhoneProof.ts';
import { saveLoginPassword } from './saveLoginPassword.ts';
import { saveOnce } from './saveOnce.ts';

/** State of the dialog in which the user replaces the initial password given by the platform. */
export class DefaultPasswordController {
  readonly proof = new PhoneProof(SmsType.setLoginPassword, currentAccount().accountName);
  readonly newPassword = new NewPassword('login');
  readonly submit = saveOnce(
    () => this.#save(),
    () => this.route.close(),
    3000,
  );

  constructor(readonly route: Route) {}

  async #save(): Promise<boolean> {
    const { proof, newPassword } = this;
    if (!proof.check()) return false;
    // Clear the result of an earlier check, so that it isn't shown again.
    newPassword.mismatchShown = false;
    if (!newPassword.check()) {
      if (newPassword.mismatchShown) showToast('两次密码输入不一致，请重新输入');
      return false;
    }
    const change = { ...proof, password: newPassword.password, success: '0' } as const;
    return saveLoginPassword(change, { done: '设置成功', failed: '设置失败' });
  }
}
