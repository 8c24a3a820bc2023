import { action, makeObservable, observable } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { showSuccessIconToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { failures } from './failures.ts';

/**
 * Tags that connect queries with the changes that make them stale. The app adds its own tags. `untagged` is
 * for data that no change in the app affects.
 */
export interface QueryTagMap {
  untagged: never;
}
export type QueryTag = keyof QueryTagMap;
export type QueryTags = QueryTag | readonly QueryTag[];

/** Why a query is stale: its data may have changed, it has changed, or it is too old. */
export type StaleReason = 'maybeChanged' | 'changed' | 'tooOld';

/**
 * Result of a fetcher: data, or an error message from the service. Null if there was no response. In that
 * case, an error was shown.
 */
export type FetchResult<T> = { ok: true; data: T } | { ok: false; message: string } | null;

export interface QueryOptions {
  /**
   * If given, errors returned by the service are shown in a toast. This text is used if the service gives no
   * reason.
   */
  errorMessage?: string;
  /** If true, the error toast has no cross, because the failed data is only one part of the page. */
  isPlainToast?: boolean;
  /**
   * If true, the data never becomes stale, because the user relies on what they have seen, or because each
   * response continues the previous one.
   */
  isNeverStale?: boolean;
}

/**
 * The common part of `Query` and `PagedListController`. Only the latest fetch counts. Fetches without a
 * response are retried when the network or the user is back. Everything ends with the controller that owns
 * the query.
 */
export class BaseQuery {
  state: 'idle' | 'loading' | 'failed' = 'idle';
  /** Whether the current data is known to be wrong or too old, not only possibly changed. */
  isStale = false;
  /** Error message of the latest fetch if the service returned an error and the user hasn't seen it yet. */
  #unshownError: string | undefined;
  readonly tags: readonly QueryTag[];
  readonly #options: QueryOptions;
  readonly #lifetime = Lifetime.current;
  readonly #refetch: () => void;
  /** Repeats the latest fetch. Undefined if nothing was fetched yet or the query was reset. */
  #repeatLast: (() => void) | undefined;
  /** If the data is stale by now, a retry reloads all of it, not only the page that failed. */
  readonly #retry = () => (this.#staleReason ? this.#refetch() : this.#repeatLast?.());
  /** Repeats the fetch that loaded the current data. */
  #repeatLastSuccess: (() => void) | undefined;
  #newestFetch = 0;
  /** Undefined if the data is fresh. */
  #staleReason: StaleReason | undefined;

  /** `refetch` defines how to refetch if repeating the last fetch isn't right, as for lists. */
  constructor(tags: QueryTags, options: QueryOptions = {}, refetch = () => this.#refetchShownData()) {
    this.tags = [tags].flat();
    this.#options = options;
    this.#refetch = refetch;
    this.#lifetime?.onDispose(() => this.#cancel());
    if (!options.isNeverStale) this.#lifetime?.queries.add(this);
    makeObservable(this, { state: observable, isStale: observable, run: action, reset: action });
  }

  /**
   * Returns true if this call has loaded data, and false if it failed or a newer call replaced it. With
   * `addsToData`, the fetch only adds to the current data, which stays as stale as it was.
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
   * Shows the error message if the latest fetch ended with an error from the service, or `fallback` if it had
   * no text. For data whose errors matter only to users who wait for it. Each error is shown once, even if
   * several callers ask for it.
   */
  showError(fallback: string, show: (message: string) => void = showSuccessIconToast): void {
    const message = this.#unshownError;
    this.#unshownError = undefined;
    if (message !== undefined) show(message || fallback);
  }

  /**
   * If the latest fetch failed, repeats the one that loaded the current data instead. The failed one may have
   * been for something else, such as the prices of other goods.
   */
  #refetchShownData(): void {
    const repeatSuccess = this.state === 'failed' ? this.#repeatLastSuccess : undefined;
    (repeatSuccess ?? this.#repeatLast)?.();
  }

  /** Drops the data. Responses that are still in flight are ignored. */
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

  /** Whether the data is so old that other users may have changed much of it. */
  get isTooOld(): boolean {
    return this.#staleReason === 'tooOld';
  }

  /**
   * Marks the data as stale, so that `refetchIfStale` fetches it again. After 'maybeChanged', `isStale` stays
   * false.
   */
  markStale(reason: StaleReason): void {
    if (!this.#repeatLast) return;
    this.isStale ||= reason !== 'maybeChanged';
    if (!this.#staleReason || this.#staleReason === 'maybeChanged' || reason === 'tooOld')
      this.#staleReason = reason;
  }

  /** Called when the user sees the data. Stale data stays visible until the new response arrives. */
  refetchIfStale(): void {
    if (this.#staleReason) this.#refetch();
  }
}
