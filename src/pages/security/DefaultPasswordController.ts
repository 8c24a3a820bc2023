import { currentAccount } from '#common/session/accounts.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { NewPassword } from './NewPassword.ts';
import { PhoneProof } from './PhoneProof.ts';
import { saveLoginPassword } from './saveLoginPassword.ts';
import { saveOnce } from './saveOnce.ts';

/** The dialog in which a password of the user's own takes the place of the one that the platform gave. */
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
    // What an earlier check has found isn't told again.
    newPassword.mismatchShown = false;
    if (!newPassword.check()) {
      if (newPassword.mismatchShown) showToast('两次密码输入不一致，请重新输入');
      return false;
    }
    const change = { ...proof, password: newPassword.password, success: '0' } as const;
    return saveLoginPassword(change, { done: '设置成功', failed: '设置失败' });
  }
}
