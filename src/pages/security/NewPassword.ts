import { makeAutoObservable } from 'mobx';
import { isSixDigitCode, isValidLoginPassword } from '#common/format/validation.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';

const rules = {
  login: { isValid: isValidLoginPassword, fault: '请输入8-18位密码，包含数字大小写字母' },
  trade: { isValid: isSixDigitCode, fault: '请输入6位密码' },
};

/** A new password that is entered twice. */
export class NewPassword {
  password = '';
  repeat = '';
  /** Whether the last check has found two different passwords. */
  mismatchShown = false;

  constructor(
    readonly kind: keyof typeof rules,
    /** The input that hides this message again. By default, only the next check does. */
    readonly relief?: 'anything' | 'equal ones',
  ) {
    makeAutoObservable(this);
  }

  type(entry: 'password' | 'repeat', text: string): void {
    this[entry] = text;
    const isEqual = this.isTyped && this.password === this.repeat;
    if (this.relief === 'anything' || (this.relief && isEqual)) this.mismatchShown = false;
  }

  get isTyped(): boolean {
    return this.password !== '' && this.repeat !== '';
  }

  /** Returns whether the password is valid. If not, tells the user why. */
  check(): boolean {
    const { isValid, fault } = rules[this.kind];
    if (!isValid(this.password)) {
      showToast(fault);
      return false;
    }
    this.mismatchShown = this.password !== this.repeat;
    return !this.mismatchShown;
  }
}
