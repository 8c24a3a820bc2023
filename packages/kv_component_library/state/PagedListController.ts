import { makeAutoObservable, observableShallow } from 'mobx';
import { latest } from './latest.ts';

/** One page as the services send it. */
export interface ListPage<T> {
  list?: readonly T[] | null;
  hasNextPage?: boolean | null;
  /** How many pages there are. */
  pages?: number | null;
}

export interface PageQuery {
  pageNum: number;
  pageSize: number;
}

/** Asks for one page; null when that failed and the user has been told. */
export type PageLoader<T> = (query: PageQuery, showLoading: boolean) => Promise<ListPage<T> | null>;

/** How a list learns that a page was the last one: each service has its own way. */
export const lastPage = {
  empty: ({ list }: ListPage<unknown>) => !list?.length,
  short: ({ list }: ListPage<unknown>, { pageSize }: PageQuery) => (list?.length ?? 0) < pageSize,
  hasNextPage: ({ hasNextPage }: ListPage<unknown>) => !hasNextPage,
  pages: ({ pages }: ListPage<unknown>, { pageNum }: PageQuery) => pageNum >= (pages ?? 0),
};

interface PagedListOptions {
  pageSize?: number;
  isLast?: (page: ListPage<unknown>, query: PageQuery) => boolean;
}

/**
 * Collects the pages of a list. The page number moves on only when its page has arrived, so a page that
 * failed is asked for again. A refresh wins over whatever is loading: late answers are dropped.
 */
export class PagedListController<T> {
  items: T[] = [];
  /** `end`: there are no more items. `failed`: the next page is still to come. */
  state: 'idle' | 'loading' | 'failed' | 'end' = 'idle';
  /** The last page has come; stays true while the list is asked for again, so that nothing flickers. */
  isComplete = false;
  readonly #load: (query: PageQuery, showLoading: boolean) => Promise<ListPage<T> | null | 'outdated'>;
  readonly #pageSize: number;
  readonly #isLast: (page: ListPage<unknown>, query: PageQuery) => boolean;
  #pageNum = 1;

  constructor(load: PageLoader<T>, { pageSize = 10, isLast = lastPage.empty }: PagedListOptions = {}) {
    this.#load = latest((query, showLoading) =>
      load(query, showLoading).catch((error) => {
        console.error(error);
        return null;
      }),
    );
    this.#pageSize = pageSize;
    this.#isLast = isLast;
    makeAutoObservable(this, { items: observableShallow }, { autoBind: true });
  }

  /** True when the list is known to have no items at all. */
  get isEmpty(): boolean {
    return this.isComplete && this.items.length === 0;
  }

  /** Starts anew after a change of what is asked for: the old items go at once. */
  refresh(showLoading = true): Promise<void> {
    this.items = [];
    this.isComplete = false;
    this.#pageNum = 1;
    return this.#fetch(1, showLoading);
  }

  /** Asks for the same list again: its items stay in sight until the new ones are there. */
  reload(): Promise<void> {
    return this.#fetch(1, false);
  }

  /** Asks again for all that has been loaded, since some of it may have changed: the user keeps their place. */
  update(): Promise<void> {
    return this.#fetch(1, false, Math.max(this.#pageNum - 1, 1));
  }

  /** Asks for the next page, or once more for one that failed. */
  async loadMore(): Promise<void> {
    if (this.state === 'idle' || this.state === 'failed') await this.#fetch(this.#pageNum, false);
  }

  async #fetch(pageNum: number, showLoading: boolean, pages = 1): Promise<void> {
    const query = { pageNum, pageSize: this.#pageSize * pages };
    this.state = 'loading';
    const page = await this.#load(query, showLoading);
    if (page === 'outdated') return;
    if (!page) {
      this.state = 'failed';
      return;
    }
    const list = page.list ?? [];
    this.items = pageNum === 1 ? [...list] : [...this.items, ...list];
    this.#pageNum = pageNum + pages;
    this.isComplete = this.#isLast(page, query);
    this.state = this.isComplete ? 'end' : 'idle';
  }
}
