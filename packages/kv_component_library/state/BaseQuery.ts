import { action, makeObservable, observable } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { showSuccessIconToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { failures } from './failures.ts';

/** What answers are about. An app names what its users change; nobody but time tells of the `others`. */
export interface QueryTagMap {
  untagged: never;
}
export type QueryTag = keyof QueryTagMap;
export type QueryTags = QueryTag | readonly QueryTag[];

/** How an answer has grown old: others may have changed it, it was changed, or there was the time to change much. */
export type StaleReason = 'maybeChanged' | 'changed' | 'tooOld';

/** What a service answers; null when there was no answer and the user knows. */
export type FetchResult<T> = { ok: true; data: T } | { ok: false; message: string } | null;

export interface QueryOptions {
  /** Tells the user that the service refuses; these words stand for a reason that it doesn't give. */
  errorMessage?: string;
  /** Says so in passing, without a cross: the page tells of other things, too. */
  isPlainToast?: boolean;
  /** It doesn't grow old: the user goes by what they have seen, or each answer goes on from the last one. */
  isNeverStale?: boolean;
}

/**
 * What a controller asks a service again and again. The newest time counts; what has failed is asked again by itself
 * when the network or the user is back. It ends with the controller.
 */
export class BaseQuery {
  state: 'idle' | 'loading' | 'failed' = 'idle';
  /** What is known isn't true any more, or much of it may not be. */
  isStale = false;
  /** What the service said when it refused, if that was its last answer and nobody has told it yet. */
  #reason: string | undefined;
  readonly tags: readonly QueryTag[];
  readonly #options: QueryOptions;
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
  #due: StaleReason | undefined;

  /** `renew` asks anew where that isn't just the same again. */
  constructor(about: QueryTags, options: QueryOptions = {}, renew = () => this.#askAnew()) {
    this.tags = [about].flat();
    this.#options = options;
    this.#renew = renew;
    this.#lifetime?.onDispose(() => this.#end());
    if (!options.isNeverStale) this.#lifetime?.queries.add(this);
    makeObservable(this, { state: observable, isStale: observable, ask: action, reset: action });
  }

  /**
   * Answers whether this time has brought something: it may fail, or a newer one overtake it. `isMore` only adds to what
   * is known: that stays as old as it is.
   */
  async ask<T>(
    read: () => Promise<FetchResult<T>>,
    take: (data: T) => unknown,
    isMore = false,
  ): Promise<boolean> {
    if (this.#lifetime?.isDisposed) return false;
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
      this.isStale = this.#due === 'changed' || this.#due === 'tooOld';
      this.state = 'idle';
      return true;
    }
    this.state = 'failed';
    failures.add(this.#retry, answer !== null);
    this.#reason = answer?.message;
    const { errorMessage: refusal, isPlainToast: isPlain } = this.#options;
    if (refusal) this.showError(refusal, isPlain ? showToast : undefined);
    return false;
  }

  /**
   * If the service has refused last, says why, or else the fallback. For answers of which only users who wait for them
   * have to hear. They hear it once: whom a newer question has overtaken may want to tell its reason, too.
   */
  showError(fallback: string, tell: (reason: string) => void = showSuccessIconToast): void {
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
  reset(): void {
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
  get isTooOld(): boolean {
    return this.#due === 'tooOld';
  }

  /** Something newer is known about it, or may be. */
  markStale(age: StaleReason): void {
    if (!this.#again) return;
    this.isStale ||= age !== 'maybeChanged';
    if (!this.#due || this.#due === 'maybeChanged' || age === 'tooOld') this.#due = age;
  }

  /** The user sees what it tells: if that has grown old, it stays until there is a new answer. */
  refetchIfStale(): void {
    if (this.#due) this.#renew();
  }
}
