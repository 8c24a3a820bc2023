import { action, makeObservable, observable } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { showSuccessIconToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { failures } from './failures.ts';

/** What answers are about. An app names what its users change; nobody but time tells of the `untagged`. */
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
  #unshownError: string | undefined;
  readonly tags: readonly QueryTag[];
  readonly #options: QueryOptions;
  readonly #lifetime = Lifetime.current;
  readonly #refetch: () => void;
  /** Puts it once more; undefined while nobody wants to know. */
  #repeatLast: (() => void) | undefined;
  /** What got lost may be just one more page: with it comes anew what has grown old meanwhile. */
  readonly #retry = () => (this.#staleReason ? this.#refetch() : this.#repeatLast?.());
  /** The same for what is known. */
  #repeatLastSuccess: (() => void) | undefined;
  #newestFetch = 0;
  /** The user has to see newer things. */
  #staleReason: StaleReason | undefined;

  /** `refetch` asks anew where that isn't just the same again. */
  constructor(tags: QueryTags, options: QueryOptions = {}, refetch = () => this.#refetchShownData()) {
    this.tags = [tags].flat();
    this.#options = options;
    this.#refetch = refetch;
    this.#lifetime?.onDispose(() => this.#cancel());
    if (!options.isNeverStale) this.#lifetime?.queries.add(this);
    makeObservable(this, { state: observable, isStale: observable, run: action, reset: action });
  }

  /**
   * Answers whether this time has brought something: it may fail, or a newer one overtake it. `addsToData` only adds to what
   * is known: that stays as old as it is.
   */
  async run<T>(
    fetcher: () => Promise<FetchResult<T>>,
    onData: (data: T) => unknown,
    addsToData = false,
  ): Promise<boolean> {
    if (this.#lifetime?.isDisposed) return false;
    const staleReason = this.#staleReason;
    this.#cancel();
    if (addsToData) this.#staleReason = staleReason;
    const repeat = () => void this.run(fetcher, onData, addsToData);
    this.#repeatLast = repeat;
    this.state = 'loading';
    const fetchNumber = this.#newestFetch;
    const response = await fetcher().catch((error) => {
      console.error(error);
      return null;
    });
    if (fetchNumber !== this.#newestFetch) return false;
    if (response?.ok) {
      onData(response.data);
      this.#repeatLastSuccess = repeat;
      this.isStale = this.#staleReason === 'changed' || this.#staleReason === 'tooOld';
      this.state = 'idle';
      return true;
    }
    this.state = 'failed';
    failures.add(this.#retry, response !== null);
    this.#unshownError = response?.message;
    const { errorMessage, isPlainToast } = this.#options;
    if (errorMessage) this.showError(errorMessage, isPlainToast ? showToast : undefined);
    return false;
  }

  /**
   * If the service has refused last, says why, or else the fallback. For answers of which only users who wait for them
   * have to hear. They hear it once: whom a newer question has overtaken may want to tell its reason, too.
   */
  showError(fallback: string, show: (message: string) => void = showSuccessIconToast): void {
    const message = this.#unshownError;
    this.#unshownError = undefined;
    if (message !== undefined) show(message || fallback);
  }

  /** What was asked last may have failed, such as the prices of other goods than those that are shown. */
  #refetchShownData(): void {
    const repeatSuccess = this.state === 'failed' ? this.#repeatLastSuccess : undefined;
    (repeatSuccess ?? this.#repeatLast)?.();
  }

  /** Nobody wants to know any more, not even what is on its way. */
  reset(): void {
    this.#cancel();
    this.#repeatLastSuccess = undefined;
    this.state = 'idle';
  }

  #cancel(): void {
    this.#newestFetch++;
    failures.remove(this.#retry);
    this.#repeatLast = undefined;
    this.#staleReason = undefined;
    this.#unshownError = undefined;
  }

  /** Others have had the time to change much of it. */
  get isTooOld(): boolean {
    return this.#staleReason === 'tooOld';
  }

  /** Something newer is known about it, or may be. */
  markStale(reason: StaleReason): void {
    if (!this.#repeatLast) return;
    this.isStale ||= reason !== 'maybeChanged';
    if (!this.#staleReason || this.#staleReason === 'maybeChanged' || reason === 'tooOld')
      this.#staleReason = reason;
  }

  /** The user sees what it tells: if that has grown old, it stays until there is a new answer. */
  refetchIfStale(): void {
    if (this.#staleReason) this.#refetch();
  }
}
