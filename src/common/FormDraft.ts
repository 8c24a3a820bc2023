import type { Model } from './models/model.ts';
import { modelPreference } from './preferences.ts';
import { type ApiResponse, noResponseCode } from './request/request.ts';
import { draftKey } from './session/draft.ts';
import { readToken } from './session/loginState.ts';

/** For who may not expect it. */
export const draftRestoredText = '已恢复上次未提交的内容';

/**
 * What somebody has entered in a form and not yet sent. It outlives the login, which can expire meanwhile, and the app:
 * phones end apps while their camera is open.
 */
export class FormDraft<T> {
  /** Names the form also to the camera, whose photo may come when the app has begun anew. */
  readonly key: string;
  readonly #storage;
  #entered: T | null = null;
  #isSent = false;
  /** Something may have arrived: nobody could find out. */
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

  /** The user is done with it, or has given it up: what comes late brings nothing back, nor takes the next one away. */
  async discard(): Promise<void> {
    if (this.#isDiscarded) return;
    this.#isDiscarded = true;
    await this.#storage.remove();
  }

  /**
   * Sends what is new. From then on the phone keeps nothing, until it is sure that this hasn't arrived: if the app ends
   * before, nobody is to send it a second time.
   */
  async whileSending<A extends ApiResponse<unknown> | null>(send: () => Promise<A>): Promise<A> {
    const token = readToken();
    this.#isSent = true;
    await this.#storage.remove();
    const response = await send();
    // What comes of a later try says nothing of this one.
    if (response?.code === noResponseCode) this.#isUnsure = response.data !== 'notApplied';
    // Without an answer it wasn't sent, or the login has ended while the app still asked what had become of it.
    const isUnsent = response ? !response.ok : token === readToken();
    if (this.#isUnsure || !isUnsent) return response;
    this.#isSent = false;
    if (this.#entered) await this.save(this.#entered);
    return response;
  }
}
