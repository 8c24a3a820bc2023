import { makeAutoObservable } from 'mobx';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { checkSmsCode } from '#common/sms/checkSmsCode.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { PhoneProof } from './PhoneProof.ts';

export class CheckPhoneController {
  /** "" if the user has to enter the number. */
  readonly givenPhone: string;
  readonly proof: PhoneProof;

  constructor(readonly route: PageRoute<'/check_phone_view'>) {
    this.givenPhone = route.arguments.phoneNumber ?? currentAccount().accountName;
    this.proof = new PhoneProof(SmsType.checkPhone, this.givenPhone);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  async submit(): Promise<void> {
    const { proof, route } = this;
    if (!proof.check()) return;
    const { telephone, code, businessType } = proof;
    if (!okOrShowError(await fetchWithLoading(route, () => checkSmsCode(telephone, code, businessType))))
      return;
    showToast('验证成功');
    route.close(true);
  }
}
