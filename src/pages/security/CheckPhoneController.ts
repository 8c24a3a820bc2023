import { accepted } from '#common/request/accepted.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { checkSmsCode } from '#common/sms/checkSmsCode.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { oneAtATime } from '#kv_component_library/state/oneAtATime.ts';
import { PhoneProof } from './PhoneProof.ts';

export class CheckPhoneController {
  /** "" when the user has to type it. */
  readonly givenPhone: string;
  readonly proof: PhoneProof;
  readonly #route: Route;
  readonly #once = oneAtATime();

  constructor(route: Route) {
    this.#route = route;
    this.givenPhone = String(route.arguments.phoneNumber ?? currentAccount().accountName);
    this.proof = new PhoneProof(SmsType.checkPhone, this.givenPhone);
  }

  submit = async (): Promise<void> => {
    const { proof } = this;
    if (!proof.check()) return;
    const { telephone, code, businessType } = proof;
    const answer = await this.#once(() => checkSmsCode(telephone, code, businessType, true));
    if (!accepted(answer) || this.#route.isOver) return;
    showToast('验证成功');
    this.#route.close(true);
  };
}
