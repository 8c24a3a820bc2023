import { makeAutoObservable } from 'mobx';
import { isSixDigitCode, isValidPhone } from '#common/format/validation.ts';
import type { SmsType } from '#common/sms/sendSmsCode.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';

/** A phone number with the SMS code that proves its ownership. */
export class PhoneProof {
  code = '';

  constructor(
    readonly businessType: SmsType,
    public telephone = '',
  ) {
    makeAutoObservable(this);
  }

  get isTyped(): boolean {
    return this.telephone !== '' && this.code !== '';
  }

  /** Returns whether both have a valid format. If not, tells the user what is wrong. */
  check(): boolean {
    const fault =
      (!isValidPhone(this.telephone) && '请输入正确的手机号') ||
      (!isSixDigitCode(this.code) && '请输入正确的验证码');
    if (fault) showToast(fault);
    return !fault;
  }
}
