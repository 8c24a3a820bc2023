import { makeAutoObservable } from 'mobx';
import { isSixDigitCode, isValidPhone } from '#common/format/validation.ts';
import type { SmsType } from '#common/sms/sendSmsCode.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';

/** A phone number, and the SMS code with which a user proves that it is theirs. */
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

  /** Answers whether both can be right; if not, the user has been told which can't. */
  check(): boolean {
    const fault =
      (!isValidPhone(this.telephone) && '请输入正确的手机号') ||
      (!isSixDigitCode(this.code) && '请输入正确的验证码');
    if (fault) showToast(fault);
    return !fault;
  }
}
