import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { userPhone } from '#pages/account/models.ts';
import { NewPassword } from './NewPassword.ts';
import { PhoneProof } from './PhoneProof.ts';
import { saveLoginPassword } from './saveLoginPassword.ts';
import { saveOnce } from './saveOnce.ts';

export class ForgetPasswordController {
  readonly proof: PhoneProof;
  readonly newPassword = new NewPassword('login');
  readonly submit = saveOnce(
    () => this.#resetPassword(),
    () => this.route.close(),
  );

  constructor(readonly route: PageRoute<'/forget_password'>) {
    this.proof = new PhoneProof(SmsType.forgottenPassword, route.arguments.phone);
  }

  get canSubmit(): boolean {
    return this.proof.isTyped && this.newPassword.isTyped;
  }

  async #resetPassword(): Promise<boolean> {
    const { proof, newPassword } = this;
    if (!proof.check() || !newPassword.check()) return false;
    const change = { ...proof, password: newPassword.password };
    if (!(await saveLoginPassword(change, { waiting: '修改中...', done: '修改成功' }))) return false;
    await userPhone.save(change.telephone);
    return true;
  }
}
