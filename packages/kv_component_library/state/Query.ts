import { actionBound, makeObservable, observableRef } from 'mobx';
import { BaseQuery, type FetchResult, type QueryOptions, type QueryTags } from './BaseQuery.ts';

/** One thing that a page asks a service for: a field of its controller. */
export class Query<T, Args extends unknown[] = []> extends BaseQuery {
  /** What the service has told last; undefined while nothing is known. */
  data: T | undefined = undefined;
  readonly #fetcher: (...args: Args) => Promise<FetchResult<T>>;

  constructor(tags: QueryTags, fetcher: (...args: Args) => Promise<FetchResult<T>>, options?: QueryOptions) {
    super(tags, options);
    this.#fetcher = fetcher;
    makeObservable(this, { data: observableRef, load: actionBound });
  }

  /** Answers whether this time has brought something: it may fail, or a newer one overtake it. */
  load(...args: Args): Promise<boolean> {
    const onData = (data: T) => (this.data = data);
    return this.run(() => this.#fetcher(...args), onData);
  }

  /** What was known doesn't answer the question any more, nor will what is on its way. */
  override reset(): void {
    super.reset();
    this.data = undefined;
  }
}

/** All answers that a controller holds as its fields: pages of many ask for them together. */
export const queriesOf = (controller: object): Query<unknown>[] =>
  Object.values(controller).filter((field) => field instanceof Query);
