import type { Model } from './models/model.ts';
import { modelPreference } from './preferences.ts';
import { type ApiResponse, noResponseCode } from './request/request.ts';
import { draftKey } from './session/draft.ts';
import { readToken } from './session/loginState.ts';

/** Shown when a form opens with restored input, because the user may not expect it. */
export const draftRestoredText = '已恢复上次未提交的内容';

/**
 * The unsent input of a form. It is kept if the login expires, and if the phone kills the app, for example
 * while its camera is open.
 */
export class FormDraft<T> {
  /** Identifies the form, also for photos that are restored after the phone has killed the app. */
  readonly key: string;
  readonly #storage;
  #entered: T | null = null;
  #isSent = false;
  /** True if an earlier attempt may have been processed, because its outcome couldn't be determined. */
  #isUnsure = false;
  #isDiscarded = false;

  constructor(form: string, model: Model<T>) {
    this.key = draftKey(form);
    this.#storage = modelPreference(this.key, 'phone', model);
  }

  read(): T | null {
    this.#entered = this.#storage.read();
    return this.#entered;
  }

  async save(entered: NonNullable<T>): Promise<void> {
    this.#entered = entered;
    if (!this.#isSent && !this.#isDiscarded) await this.#storage.save(entered);
  }

  /**
   * Deletes the draft after the form was saved or the user has given it up. Later calls on this object
   * neither restore it nor delete the draft of the next form.
   */
  async discard(): Promise<void> {
    if (this.#isDiscarded) return;
    this.#isDiscarded = true;
    await this.#storage.remove();
  }

  /**
   * Runs `send` and deletes the saved draft before, so that the data isn't submitted twice if the app is
   * closed meanwhile. Restores the draft if the data has certainly not arrived.
   */
  async whileSending<A extends ApiResponse<unknown> | null>(send: () => Promise<A>): Promise<A> {
    const token = readToken();
    this.#isSent = true;
    await this.#storage.remove();
    const response = await send();
    // A clear result of a later attempt doesn't reset this, because it says nothing about the earlier one.
    if (response?.code === noResponseCode) this.#isUnsure = response.data !== 'notApplied';
    // Null means that nothing was sent, or that the login ended while the app was still checking the outcome.
    const isUnsent = response ? !response.ok : token === readToken();
    if (this.#isUnsure || !isUnsent) return response;
    this.#isSent = false;
    if (this.#entered) await this.save(this.#entered);
    return response;
  }
}
