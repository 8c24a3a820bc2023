import { okOrShowError } from '#common/request/okOrShowError.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { checkSmsCode } from '#common/sms/checkSmsCode.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { editAccountPhone } from './api.ts';
import { PhoneProof } from './PhoneProof.ts';
import { requireNewLogin } from './requireNewLogin.ts';
import { saveOnce } from './saveOnce.ts';

export class ChangeUserPhoneController {
  readonly proof = new PhoneProof(SmsType.changePhone);
  readonly submit = saveOnce(() => this.#save(), requireNewLogin);

  constructor(readonly route: Route) {}

  async #save(): Promise<boolean> {
    const { proof, route } = this;
    if (!proof.check()) return false;
    const { telephone, code, businessType } = proof;
    if (!okOrShowError(await fetchWithLoading(route, () => checkSmsCode(telephone, code, businessType))))
      return false;
    const change = () => editAccountPhone(currentAccount().accountId, telephone);
    if (!okOrShowError(await runWithLoading(change), '修改失败')) return false;
    showSuccessToast('修改成功');
    return true;
  }
}
