import { makeAutoObservable, observableShallow } from 'mobx';
import { BaseQuery, type FetchResult, type QueryOptions, type QueryTags } from './BaseQuery.ts';

/** One page as the services send it. */
export interface ListPage<T> {
  list: readonly T[];
  hasNextPage?: boolean | null;
  /** How many pages there are. */
  pages?: number | null;
  /** How many entries the service has sent, where `list` may hold fewer. */
  received?: number;
  /** How many entries the whole list has: a number, or its digits. */
  total?: number | string | null;
}

export interface PageParams {
  pageNum: number;
  pageSize: number;
}

/** Asks for one page; some services send just its entries. */
export type PageLoader<T> = (query: PageParams) => Promise<FetchResult<ListPage<T> | readonly T[]>>;

const lengthOf = ({ received, list }: ListPage<unknown>) => received ?? list.length;

/** How a list learns that a page was the last one: each service has its own way. */
export const lastPage = {
  empty: (page: ListPage<unknown>) => lengthOf(page) === 0,
  short: (page: ListPage<unknown>, { pageSize }: PageParams) => lengthOf(page) < pageSize,
  hasNextPage: ({ hasNextPage }: ListPage<unknown>) => !hasNextPage,
  pages: ({ pages }: ListPage<unknown>, { pageNum }: PageParams) => !(pageNum < (pages ?? 0)),
};

interface PagedListOptions<T> extends QueryOptions {
  /** By what an entry is known again: the list holds each one once. */
  id: (item: T) => unknown;
  pageSize?: number;
  isLast?: (page: ListPage<unknown>, query: PageParams) => boolean;
  /** There may be more entries than the service's `total` says. */
  exceedsTotal?: boolean;
  /** Its entries never change: only news comes on top. */
  isAppendOnly?: boolean;
}

interface Pages<T> {
  items: T[];
  /** The page to ask for next. */
  nextPage: number;
  total: number;
  isComplete: boolean;
}

const nothing: Pages<never> = { items: [], nextPage: 1, total: Number.NaN, isComplete: false };

/** Pages that a return after minutes may cost: who was further down begins at the top again. */
const maxKeptPages = 5;

/** Collects the pages of a list: a field of a controller, with which it ends. */
export class PagedListController<T> {
  items: T[] = [];
  /** The last page has come; stays true while the list is asked for again, so that nothing flickers. */
  isComplete = false;
  /** How often the user's place was given up: each time the view begins at the top again. */
  scrollResets = 0;
  readonly #loadPage: PageLoader<T>;
  readonly #options: Required<Omit<PagedListOptions<T>, keyof QueryOptions | 'isAppendOnly'>>;
  readonly #query: BaseQuery;
  #nextPage = 1;
  #total = Number.NaN;
  /** How many pages the user has come down, and how long the list was then: an update that reads more isn't their doing. */
  #position = { count: 1, total: Number.NaN };
  /** What has become of single entries since the last question: its answer may not know yet. */
  readonly #localChanges = new Map<unknown, T[]>();

  constructor(tags: QueryTags, load: PageLoader<T>, options: PagedListOptions<T>) {
    this.#loadPage = load;
    this.#options = { pageSize: 10, isLast: lastPage.empty, exceedsTotal: false, ...options };
    this.#query = new BaseQuery(
      tags,
      options,
      () => void (options.isAppendOnly ? this.loadNewer() : this.refetch()),
    );
    makeAutoObservable(this, { items: observableShallow }, { autoBind: true });
  }

  /** `end`: there are no more items. `failed`: the next page is still to come. */
  get state(): BaseQuery['state'] | 'end' {
    const { state } = this.#query;
    return state === 'idle' && this.isComplete ? 'end' : state;
  }

  /** True when the list is known to have no items at all. */
  get isEmpty(): boolean {
    return this.isComplete && this.items.length === 0;
  }

  /** Starts anew after a change of what is asked for: the old items go at once. */
  refresh(): Promise<void> {
    this.items = [];
    this.isComplete = false;
    this.#nextPage = 1;
    return this.reload();
  }

  /** Asks for the same list again: its items stay in sight until the new ones are there. */
  reload(): Promise<void> {
    return this.#run(() => this.#fetchPages(1));
  }

  /**
   * Asks again for all that has been loaded, since some of it may have changed. The user keeps their place, after
   * minutes away only where a few pages lead to it.
   */
  refetch(): Promise<void> {
    const position = this.#position;
    const maxPages = this.#query.isTooOld ? maxKeptPages : Math.max(maxKeptPages, 2 * position.count);
    let keepsPosition: boolean;
    const fetchUpToPosition = async () => {
      keepsPosition = position.count <= maxPages;
      const response = await this.#fetchPages(keepsPosition ? position.count : 1);
      if (!response?.ok || !keepsPosition) return response;
      const { total, isComplete } = response.data;
      // New entries have pushed the old ones down. Without totals the difference is NaN.
      const addedPages = Math.max(0, Math.ceil((total - position.total) / this.#options.pageSize)) || 0;
      keepsPosition = position.count + addedPages <= maxPages;
      const needsMore = keepsPosition && addedPages > 0 && !isComplete;
      return needsMore ? this.#fetchPages(addedPages, response.data) : response;
    };
    const onShown = () => {
      if (keepsPosition) this.#position = position;
      else this.scrollResets++;
    };
    return this.#run(fetchUpToPosition, { onShown });
  }

  /**
   * Asks for what has come on top: for lists of which nothing else changes. The user keeps their place, and as a
   * rule one page does, however many have been loaded.
   */
  loadNewer(): Promise<void> {
    return this.#run(() => this.#fetchNewer());
  }

  /** Asks for the next page, unless something is being asked already or has failed. */
  async loadMore(): Promise<void> {
    if (this.state === 'idle') await this.#run(() => this.#fetchMore(), { addsToData: true });
  }

  /** Puts a newer state of an entry into its place. */
  replace(item: T): void {
    this.#changeLocally(item, [item]);
  }

  remove(item: T): void {
    this.#changeLocally(item, []);
  }

  #changeLocally(item: T, now: T[]): void {
    this.#localChanges.set(this.#options.id(item), now);
    this.items = this.#withLocalChanges(this.items);
  }

  #withLocalChanges(items: T[]): T[] {
    return items.flatMap((item) => this.#localChanges.get(this.#options.id(item)) ?? [item]);
  }

  async #run(
    fetch: () => Promise<FetchResult<Pages<T>>>,
    { onShown = () => {}, addsToData = false } = {},
  ): Promise<void> {
    const run = () => {
      this.#localChanges.clear();
      return fetch();
    };
    const onData = ({ items, nextPage, total, isComplete }: Pages<T>) => {
      this.items = this.#withLocalChanges(items);
      this.#nextPage = nextPage;
      this.#total = total;
      this.isComplete = isComplete;
      this.#position = { count: Math.max(1, nextPage - 1), total };
      onShown();
    };
    await this.#query.run(run, onData, addsToData);
  }

  /** Reads so many more pages, all at once: a service gives only so many entries at a time. */
  async #fetchPages(count: number, before: Pages<T> = nothing): Promise<FetchResult<Pages<T>>> {
    const numbers = Array.from({ length: count }, (_, index) => before.nextPage + index);
    const responses = await Promise.all(numbers.map((pageNum) => this.#fetchPage(pageNum)));
    let pages = before;
    for (const response of responses) {
      if (!response?.ok) return response;
      if (!pages.isComplete) pages = this.#append(pages, response.data);
    }
    return { ok: true, data: pages };
  }

  async #fetchNewer(): Promise<FetchResult<Pages<T>>> {
    let newer: Pages<T> = nothing;
    let items: T[];
    let overlapsKnownItems: boolean;
    do {
      const response = await this.#fetchPage(newer.nextPage);
      if (!response?.ok) return response;
      newer = this.#append(newer, response.data);
      items = this.#append(newer, { list: this.items }).items;
      overlapsKnownItems = items.length < newer.items.length + this.items.length;
    } while (!overlapsKnownItems && !newer.isComplete && this.items.length > 0);
    if (!overlapsKnownItems) return { ok: true, data: newer };
    // The next page begins with the last of these. To `#fetchMore` that looks as if as many had come on top.
    const { pageSize } = this.#options;
    const total = newer.total - (items.length % pageSize);
    const nextPage = Math.floor(items.length / pageSize) + 1;
    return { ok: true, data: { items, nextPage, total, isComplete: this.isComplete } };
  }

  async #fetchMore(): Promise<FetchResult<Pages<T>>> {
    const before: Pages<T> = {
      items: this.items,
      nextPage: this.#nextPage,
      total: this.#total,
      isComplete: false,
    };
    let after = before;
    let received = 0;
    // New entries push old ones onto the next page, where they come again: perhaps nothing else does. That ends at twice
    // what is known, or a service that sends the same page for ever would be asked for ever.
    do {
      const response = await this.#fetchPage(after.nextPage);
      if (!response?.ok) return response;
      after = this.#append(after, response.data);
      received += response.data.list.length;
    } while (
      after.items.length === before.items.length &&
      !after.isComplete &&
      after.nextPage < 2 * before.nextPage
    );
    const repeatedCount = before.items.length + received - after.items.length;
    const totalChange = after.total - before.total;
    // If that doesn't add up, others have left, and entries that have moved up would be missed.
    const isConsistent = Number.isNaN(totalChange) || totalChange === repeatedCount;
    const all = isConsistent ? { ok: true as const, data: after } : await this.#fetchPages(before.nextPage);
    const hasNothingNew = all?.ok && all.data.items.length <= before.items.length;
    if (hasNothingNew) all.data.isComplete = true;
    return all;
  }

  async #fetchPage(pageNum: number): Promise<FetchResult<ListPage<T>>> {
    const response = await this.#loadPage({ pageNum, pageSize: this.#options.pageSize });
    if (!response?.ok) return response;
    const { data } = response;
    return { ok: true, data: 'list' in data ? data : { list: data } };
  }

  #append({ items, nextPage, total }: Pages<T>, page: ListPage<T>): Pages<T> {
    const { id, isLast, pageSize, exceedsTotal } = this.#options;
    // An item without an id is identified by its content.
    const keyOf = (item: T) => id(item) || JSON.stringify(item);
    const knownKeys = new Set(items.map(keyOf));
    const added = page.list.filter((item) => {
      const key = keyOf(item);
      const isNew = !knownKeys.has(key);
      knownKeys.add(key);
      return isNew;
    });
    const all = [...items, ...added];
    const newTotal = page.total == null ? total : Number(page.total);
    // Some services announce more pages after an empty one.
    const isComplete =
      lastPage.empty(page) ||
      isLast(page, { pageNum: nextPage, pageSize }) ||
      (!exceedsTotal && all.length >= newTotal);
    return { items: all, nextPage: nextPage + 1, total: newTotal, isComplete };
  }
}
