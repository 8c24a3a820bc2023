import { makeAutoObservable, observableShallow } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { failures } from './failures.ts';
import { latest } from './latest.ts';

/** One page as the services send it. */
export interface ListPage<T> {
  list?: readonly T[] | null;
  hasNextPage?: boolean | null;
  /** How many pages there are. */
  pages?: number | null;
  /** How many entries the whole list has: a number, or its digits. */
  total?: number | string | null;
}

export interface PageQuery {
  pageNum: number;
  pageSize: number;
}

/** Asks for one page; null when that failed and the user has been told. */
export type PageLoader<T> = (query: PageQuery) => Promise<ListPage<T> | null>;

/** How a list learns that a page was the last one: each service has its own way. */
export const lastPage = {
  empty: ({ list }: ListPage<unknown>) => !list?.length,
  short: ({ list }: ListPage<unknown>, { pageSize }: PageQuery) => (list?.length ?? 0) < pageSize,
  hasNextPage: ({ hasNextPage }: ListPage<unknown>) => !hasNextPage,
  pages: ({ pages }: ListPage<unknown>, { pageNum }: PageQuery) => pageNum >= (pages ?? 0),
};

interface PagedListOptions<T> {
  /** By what an entry is known again: the list holds each one once. */
  id: (item: T) => unknown;
  pageSize?: number;
  isLast?: (page: ListPage<unknown>, query: PageQuery) => boolean;
}

interface Pages<T> {
  items: T[];
  /** The page to ask for next. */
  next: number;
  total: number;
  isComplete: boolean;
}

/**
 * Collects the pages of a list: a field of a controller, with which it ends. The page number moves on only when its page has arrived, so a page that
 * failed is asked for again. A refresh wins over whatever is loading: late answers are dropped.
 */
export class PagedListController<T> {
  items: T[] = [];
  /** `end`: there are no more items. `failed`: the next page is still to come. */
  state: 'idle' | 'loading' | 'failed' | 'end' = 'idle';
  /** The last page has come; stays true while the list is asked for again, so that nothing flickers. */
  isComplete = false;
  readonly #lifetime = Lifetime.current;
  readonly #load: PageLoader<T>;
  readonly #options: Required<PagedListOptions<T>>;
  readonly #newest = latest((read: () => Promise<Pages<T> | null>) => read());
  #next = 1;
  #total = Number.NaN;
  #retry = () => {};

  constructor(load: PageLoader<T>, options: PagedListOptions<T>) {
    this.#load = load;
    this.#options = { pageSize: 10, isLast: lastPage.empty, ...options };
    this.#lifetime?.add(() => failures.remove(this.#retry));
    makeAutoObservable(this, { items: observableShallow }, { autoBind: true });
  }

  /** True when the list is known to have no items at all. */
  get isEmpty(): boolean {
    return this.isComplete && this.items.length === 0;
  }

  /** Starts anew after a change of what is asked for: the old items go at once. */
  refresh(): Promise<void> {
    this.items = [];
    this.isComplete = false;
    this.#next = 1;
    return this.reload();
  }

  /** Asks for the same list again: its items stay in sight until the new ones are there. */
  reload(): Promise<void> {
    return this.#show(() => this.#read(1), this.reload);
  }

  /** Asks again for all that has been loaded, since some of it may have changed: the user keeps their place. */
  update(): Promise<void> {
    return this.#show(() => this.#read(this.#next - 1), this.update);
  }

  /** Asks for the next page, unless something is being asked already or has failed. */
  async loadMore(): Promise<void> {
    if (this.state === 'idle') await this.#showMore();
  }

  #showMore(): Promise<void> {
    return this.#show(
      () => this.#readMore(),
      () => this.#showMore(),
    );
  }

  async #show(read: () => Promise<Pages<T> | null>, retry: () => Promise<void>): Promise<void> {
    failures.remove(this.#retry);
    this.state = 'loading';
    const pages = await this.#newest(read);
    if (pages === 'outdated' || this.#lifetime?.isOver) return;
    if (!pages) {
      this.state = 'failed';
      this.#retry = () => void retry();
      failures.add(this.#retry);
      return;
    }
    this.items = pages.items;
    this.#next = pages.next;
    this.#total = pages.total;
    this.isComplete = pages.isComplete;
    this.state = pages.isComplete ? 'end' : 'idle';
  }

  /** Reads the first pages, one after the other: a service gives only so many entries at once. */
  async #read(count: number): Promise<Pages<T> | null> {
    let pages: Pages<T> = { items: [], next: 1, total: Number.NaN, isComplete: false };
    do {
      const longer = await this.#readNext(pages);
      if (!longer) return null;
      pages = longer;
    } while (pages.next <= count && !pages.isComplete);
    return pages;
  }

  async #readMore(): Promise<Pages<T> | null> {
    const before = { items: this.items, next: this.#next, total: this.#total, isComplete: false };
    const after = await this.#readNext(before);
    if (!after || before.next === 1) return after;
    // New entries push old ones onto the next page, where they come again. If that doesn't add up, others have
    // left, and entries that have moved up would be missed.
    const repeated = before.items.length + after.read - after.items.length;
    const grown = after.total - before.total;
    return Number.isNaN(grown) || grown === repeated ? after : this.#read(before.next);
  }

  async #readNext({ items, next, total }: Pages<T>): Promise<(Pages<T> & { read: number }) | null> {
    const { id, isLast, pageSize } = this.#options;
    const query = { pageNum: next, pageSize };
    const page = await this.#load(query).catch((error) => {
      console.error(error);
      return null;
    });
    if (!page) return null;
    const list = page.list ?? [];
    const known = new Set(items.map(id));
    const added = list.filter((item) => {
      const key = id(item) ?? item;
      return !known.has(key) && known.add(key);
    });
    return {
      items: [...items, ...added],
      next: next + 1,
      total: page.total == null ? total : Number(page.total),
      isComplete: isLast(page, query),
      read: list.length,
    };
  }
}
