import { makeAutoObservable, observableShallow } from 'mobx';
import { BaseQuery, type FetchResult, type QueryOptions, type QueryTags } from './BaseQuery.ts';

/** One page of a list, as the services send it. */
export interface ListPage<T> {
  list: readonly T[];
  hasNextPage?: boolean | null;
  /** Number of pages. */
  pages?: number | null;
  /** Number of entries that the service sent, if `list` contains fewer. */
  received?: number;
  /** Number of entries in the whole list, as a number or a string of digits. */
  total?: number | string | null;
}

export interface PageParams {
  pageNum: number;
  pageSize: number;
}

/** Fetches one page. Some services return only the entries. */
export type PageLoader<T> = (query: PageParams) => Promise<FetchResult<ListPage<T> | readonly T[]>>;

const lengthOf = ({ received, list }: ListPage<unknown>) => received ?? list.length;

/** Ways to recognise the last page. They differ from service to service. */
export const lastPage = {
  empty: (page: ListPage<unknown>) => lengthOf(page) === 0,
  short: (page: ListPage<unknown>, { pageSize }: PageParams) => lengthOf(page) < pageSize,
  hasNextPage: ({ hasNextPage }: ListPage<unknown>) => !hasNextPage,
  pages: ({ pages }: ListPage<unknown>, { pageNum }: PageParams) => !(pageNum < (pages ?? 0)),
};

interface PagedListOptions<T> extends QueryOptions {
  /** Identifies an entry, so that the list contains each one only once. */
  id: (item: T) => unknown;
  pageSize?: number;
  isLast?: (page: ListPage<unknown>, query: PageParams) => boolean;
  /** True if the list can be longer than the service's `total`. */
  exceedsTotal?: boolean;
  /** True if existing entries never change and new ones only appear at the top. */
  isAppendOnly?: boolean;
}

interface Pages<T> {
  items: T[];
  /** Number of the page to fetch next. */
  nextPage: number;
  total: number;
  isComplete: boolean;
}

const nothing: Pages<never> = { items: [], nextPage: 1, total: Number.NaN, isComplete: false };

/**
 * After a long absence, at most this many pages are reloaded. If the user had scrolled further, the list
 * starts at the top.
 */
const maxKeptPages = 5;

/** A list that is loaded page by page. Used as a field of a controller. */
export class PagedListController<T> {
  items: T[] = [];
  /**
   * Whether the last page was loaded. Stays true during a reload, so that the end of the list doesn't
   * flicker.
   */
  isComplete = false;
  /**
   * Counts how often the list went back to the top. `RefreshListView` uses it as a key to reset the scroll
   * position.
   */
  scrollResets = 0;
  readonly #loadPage: PageLoader<T>;
  readonly #options: Required<Omit<PagedListOptions<T>, keyof QueryOptions | 'isAppendOnly'>>;
  readonly #query: BaseQuery;
  #nextPage = 1;
  #total = Number.NaN;
  /**
   * Number of pages to which the user has scrolled, and the length of the list at that time. Pages loaded by
   * `refetch` alone don't count.
   */
  #position = { count: 1, total: Number.NaN };
  /**
   * Entries that were replaced or removed locally since the last request started. Its response may not
   * contain these changes yet.
   */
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

  /** 'end' means that there are no more items, 'failed' that the next page couldn't be loaded. */
  get state(): BaseQuery['state'] | 'end' {
    const { state } = this.#query;
    return state === 'idle' && this.isComplete ? 'end' : state;
  }

  /** Whether the list is known to have no items at all. */
  get isEmpty(): boolean {
    return this.isComplete && this.items.length === 0;
  }

  /** Loads the list again, for example with another filter. The old items disappear at once. */
  refresh(): Promise<void> {
    this.items = [];
    this.isComplete = false;
    this.#nextPage = 1;
    return this.reload();
  }

  /** Loads the first page again. The old items stay visible until the response arrives. */
  reload(): Promise<void> {
    return this.#run(() => this.#fetchPages(1));
  }

  /**
   * Reloads all loaded pages, because some entries may have changed. The scroll position stays, except after
   * a long absence if the user had loaded many pages.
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
      // New entries have moved the old ones down. The difference is NaN if the service sends no totals.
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
   * Loads new entries at the top, for lists whose other entries never change. The scroll position stays.
   * Usually this takes one request, however many pages were loaded.
   */
  loadNewer(): Promise<void> {
    return this.#run(() => this.#fetchNewer());
  }

  /** Loads the next page, unless the list is already loading or has failed. */
  async loadMore(): Promise<void> {
    if (this.state === 'idle') await this.#run(() => this.#fetchMore(), { addsToData: true });
  }

  /** Replaces an entry by its newer version. */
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

  /** Loads this many pages in parallel, because a service limits the number of entries per page. */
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
    // The next page starts with the last of these entries. `#fetchMore` would take that for new entries at
    // the top, so adjust the total.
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
    // New entries at the top push old ones onto the next page. If that page contains only known entries,
    // fetch another one. Stop at twice the known length, because a service that always returns the same page
    // would cause an endless loop.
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
    // If these numbers differ, entries were removed, and others have moved up to pages that are already
    // loaded. Reload everything to find them.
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
    // Some services announce more pages even after an empty one.
    const isComplete =
      lastPage.empty(page) ||
      isLast(page, { pageNum: nextPage, pageSize }) ||
      (!exceedsTotal && all.length >= newTotal);
    return { items: all, nextPage: nextPage + 1, total: newTotal, isComplete };
  }
}
