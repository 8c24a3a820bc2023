import { makeAutoObservable } from 'mobx';
import { isValidPhone } from '#common/format/validation.ts';
import { showSuccessIconToast } from '#kv_component_library/overlays/toast.tsx';

interface Entries {
  phone: string;
  name: string;
  /** The owner's SMS code; undefined where none is asked for. */
  code?: string;
}

/** Sends the entries. Answers whether they are stored; if not, the user has been told why. */
type Store = (entries: Entries) => Promise<boolean>;

/** What is asked about a staff member. */
export class StaffForm {
  entries: Entries;
  /** While the request runs, and for good once it has succeeded: nothing is stored twice. */
  isLocked = false;
  /** Whether the last request has stored the entries. The sheet can close before its answer comes. */
  isStored = Promise.resolve(false);
  readonly #store: Store;

  constructor(store: Store, entries: Entries = { phone: '', name: '' }) {
    this.#store = store;
    this.entries = entries;
    makeAutoObservable(this, { isStored: false }, { autoBind: true });
  }

  get isFilled(): boolean {
    const { phone, name, code } = this.entries;
    return phone.length === 11 && name.trim() !== '' && code !== '';
  }

  type(entry: Partial<Entries>): void {
    Object.assign(this.entries, entry);
  }

  async submit(): Promise<boolean> {
    const { phone, name, code } = this.entries;
    if (!this.isFilled || this.isLocked) return false;
    if (!isValidPhone(phone)) {
      showSuccessIconToast('请输入正确的手机号');
      return false;
    }
    this.isLocked = true;
    this.isStored = this.#store({ phone, name: name.trim(), code });
    this.isLocked = await this.isStored;
    return this.isLocked;
  }
}
