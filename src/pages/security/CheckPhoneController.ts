import { currentAccount } from '#common/session/accounts.ts';
import { checkSmsCode } from '#common/sms/checkSmsCode.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { Route } from '#kv_component_library/Route.ts';
import { showToast } from '#kv_component_library/toast.tsx';
import { accepted } from './accepted.ts';
import { PhoneProof } from './PhoneProof.ts';

export class CheckPhoneController {
  /** "" when the user has to type it. */
  readonly givenPhone: string;
  readonly proof: PhoneProof;
  readonly #route: Route;
  #isChecking = false;

  constructor(route: Route) {
    this.#route = route;
    this.givenPhone = String(route.arguments.phoneNumber ?? currentAccount().accountName);
    this.proof = new PhoneProof(SmsType.checkPhone, this.givenPhone);
  }

  submit = async (): Promise<void> => {
    const { proof } = this;
    if (this.#isChecking || !proof.check()) return;
    this.#isChecking = true;
    const answer = await checkSmsCode(proof.telephone, proof.code, proof.businessType, true);
    this.#isChecking = false;
    if (!accepted(answer) || this.#route.isOver) return;
    showToast('验证成功');
    this.#route.close(true);
  };
}
