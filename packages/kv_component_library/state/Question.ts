import { action, makeObservable, observable } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { showSuccessIconToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { failures } from './failures.ts';

/** What answers are about. An app names what its users change; nobody but time tells of the `others`. */
export interface Subjects {
  others: never;
}
export type Subject = keyof Subjects;
export type About = Subject | readonly Subject[];

/** How an answer has grown old: others may have changed it, it was changed, or there was the time to change much. */
export type Age = 'perhaps' | 'surely' | 'late';

/** What a service answers; null when there was no answer and the user knows. */
export type Told<T> = { ok: true; data: T } | { ok: false; message: string } | null;

export interface QuestionOptions {
  /** Tells the user that the service refuses; these words stand for a reason that it doesn't give. */
  refusal?: string;
  /** Says so in passing, without a cross: the page tells of other things, too. */
  isPlain?: boolean;
  /** It doesn't grow old: the user goes by what they have seen, or each answer goes on from the last one. */
  isLasting?: boolean;
}

/**
 * What a controller asks a service again and again. The newest time counts; what has failed is asked again by itself
 * when the network or the user is back. It ends with the controller.
 */
export class Question {
  state: 'idle' | 'loading' | 'failed' = 'idle';
  /** What is known isn't true any more, or much of it may not be. */
  isOld = false;
  /** What the service said when it refused, if that was its last answer and nobody has told it yet. */
  #reason: string | undefined;
  readonly about: readonly Subject[];
  readonly #options: QuestionOptions;
  readonly #lifetime = Lifetime.current;
  readonly #renew: () => void;
  /** Puts it once more; undefined while nobody wants to know. */
  #again: (() => void) | undefined;
  /** What got lost may be just one more page: with it comes anew what has grown old meanwhile. */
  readonly #retry = () => (this.#due ? this.#renew() : this.#again?.());
  /** The same for what is known. */
  #known: (() => void) | undefined;
  #newest = 0;
  /** The user has to see newer things. */
  #due: Age | undefined;

  /** `renew` asks anew where that isn't just the same again. */
  constructor(about: About, options: QuestionOptions = {}, renew = () => this.#askAnew()) {
    this.about = [about].flat();
    this.#options = options;
    this.#renew = renew;
    this.#lifetime?.add(() => this.#end());
    if (!options.isLasting) this.#lifetime?.questions.add(this);
    makeObservable(this, { state: observable, isOld: observable, ask: action, forget: action });
  }

  /**
   * Answers whether this time has brought something: it may fail, or a newer one overtake it. `isMore` only adds to what
   * is known: that stays as old as it is.
   */
  async ask<T>(read: () => Promise<Told<T>>, take: (data: T) => unknown, isMore = false): Promise<boolean> {
    if (this.#lifetime?.isOver) return false;
    const due = this.#due;
    this.#end();
    if (isMore) this.#due = due;
    const again = () => void this.ask(read, take, isMore);
    this.#again = again;
    this.state = 'loading';
    const own = this.#newest;
    const answer = await read().catch((error) => {
      console.error(error);
      return null;
    });
    if (own !== this.#newest) return false;
    if (answer?.ok) {
      take(answer.data);
      this.#known = again;
      this.isOld = this.#due === 'surely' || this.#due === 'late';
      this.state = 'idle';
      return true;
    }
    this.state = 'failed';
    failures.add(this.#retry, answer !== null);
    this.#reason = answer?.message;
    const { refusal, isPlain } = this.#options;
    if (refusal) this.tellRefusal(refusal, isPlain ? showToast : undefined);
    return false;
  }

  /**
   * If the service has refused last, says why, or else the fallback. For answers of which only users who wait for them
   * have to hear. They hear it once: whom a newer question has overtaken may want to tell its reason, too.
   */
  tellRefusal(fallback: string, tell: (reason: string) => void = showSuccessIconToast): void {
    const reason = this.#reason;
    this.#reason = undefined;
    if (reason !== undefined) tell(reason || fallback);
  }

  /** What was asked last may have failed, such as the prices of other goods than those that are shown. */
  #askAnew(): void {
    const known = this.state === 'failed' ? this.#known : undefined;
    (known ?? this.#again)?.();
  }

  /** Nobody wants to know any more, not even what is on its way. */
  forget(): void {
    this.#end();
    this.#known = undefined;
    this.state = 'idle';
  }

  #end(): void {
    this.#newest++;
    failures.remove(this.#retry);
    this.#again = undefined;
    this.#due = undefined;
    this.#reason = undefined;
  }

  /** Others have had the time to change much of it. */
  get isLate(): boolean {
    return this.#due === 'late';
  }

  /** Something newer is known about it, or may be. */
  growOld(age: Age): void {
    if (!this.#again) return;
    this.isOld ||= age !== 'perhaps';
    if (!this.#due || this.#due === 'perhaps' || age === 'late') this.#due = age;
  }

  /** The user sees what it tells: if that has grown old, it stays until there is a new answer. */
  keepCurrent(): void {
    if (this.#due) this.#renew();
  }
}
