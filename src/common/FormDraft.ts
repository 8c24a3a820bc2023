import type { Model } from './models/model.ts';
import { modelPreference } from './preferences.ts';
import { draftKey } from './session/draft.ts';

/** For who may not expect it. */
export const restored = '已恢复上次未提交的内容';

/**
 * What somebody has entered in a form and not yet sent. It outlives the login, which can expire meanwhile, and the app:
 * phones end apps while their camera is open.
 */
export class FormDraft<T> {
  /** Names the form also to the camera, whose photo may come when the app has begun anew. */
  readonly key: string;
  readonly #kept;
  #isOver = false;

  constructor(form: string, model: Model<T>) {
    this.key = draftKey(form);
    this.#kept = modelPreference(this.key, 'phone', model);
  }

  read(): T | null {
    return this.#kept.read();
  }

  async save(entered: NonNullable<T>): Promise<void> {
    if (!this.#isOver) await this.#kept.save(entered);
  }

  /** The user is done with it, or has given it up: what comes late brings nothing back, nor takes the next one away. */
  async end(): Promise<void> {
    if (this.#isOver) return;
    this.#isOver = true;
    await this.#kept.remove();
  }
}
