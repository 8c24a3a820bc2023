import { makeAutoObservable } from 'mobx';
import { isSixDigitCode, isValidLoginPassword } from '#common/format/validation.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';

const rules = {
  login: {
    isValid: isValidLoginPassword,
    faultOf: (password: string) =>
      /^[a-zA-Z\d]*$/.test(password)
        ? '请输入8-18位密码，包含数字大小写字母'
        : '密码只能使用字母和数字，不能包含符号或空格',
  },
  trade: { isValid: isSixDigitCode, faultOf: () => '请输入6位密码' },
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
    const { isValid, faultOf } = rules[this.kind];
    if (!isValid(this.password)) {
      showToast(faultOf(this.password));
      return false;
    }
    this.mismatchShown = this.password !== this.repeat;
    return !this.mismatchShown;
  }
}
