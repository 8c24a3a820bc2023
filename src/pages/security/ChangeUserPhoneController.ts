import { accepted } from '#common/request/accepted.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { checkSmsCode } from '#common/sms/checkSmsCode.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { editAccountPhone } from './api.ts';
import { PhoneProof } from './PhoneProof.ts';
import { saveOnce } from './saveOnce.ts';
import { signInAnew } from './signInAnew.ts';

export class ChangeUserPhoneController {
  readonly proof = new PhoneProof(SmsType.changePhone);
  readonly submit = saveOnce(() => this.#save(), signInAnew);

  async #save(): Promise<boolean> {
    const { proof } = this;
    if (!proof.check()) return false;
    const { telephone, code, businessType } = proof;
    const isSaved = await runWithLoading(
      async () =>
        accepted(await checkSmsCode(telephone, code, businessType)) &&
        accepted(await editAccountPhone(currentAccount().accountId, telephone), '修改失败'),
    );
    if (isSaved) showSuccessToast('修改成功');
    return isSaved;
  }
}
