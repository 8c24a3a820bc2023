import { actionBound, makeObservable, observableRef } from 'mobx';
import { BaseQuery, type FetchResult, type QueryOptions, type QueryTags } from './BaseQuery.ts';

/** Data that a page fetches from a service. Used as a field of a controller. */
export class Query<T, Args extends unknown[] = []> extends BaseQuery {
  /** The latest data; undefined if none was loaded. */
  data: T | undefined = undefined;
  readonly #fetcher: (...args: Args) => Promise<FetchResult<T>>;

  constructor(tags: QueryTags, fetcher: (...args: Args) => Promise<FetchResult<T>>, options?: QueryOptions) {
    super(tags, options);
    this.#fetcher = fetcher;
    makeObservable(this, { data: observableRef, load: actionBound });
  }

  /** Returns true if this call has loaded data, and false if it failed or a newer call replaced it. */
  load(...args: Args): Promise<boolean> {
    const onData = (data: T) => (this.data = data);
    return this.run(() => this.#fetcher(...args), onData);
  }

  /**
   * Drops the data, for example because it belongs to another selection. Responses that are still in flight
   * are ignored.
   */
  override reset(): void {
    super.reset();
    this.data = undefined;
  }
}

/** Returns all queries among the fields of a controller, for example to load them together. */
export const queriesOf = (controller: object): Query<unknown>[] =>
  Object.values(controller).filter((field) => field instanceof Query);
