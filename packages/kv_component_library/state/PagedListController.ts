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
  next: number;
  total: number;
  isComplete: boolean;
}

const nothing: Pages<never> = { items: [], next: 1, total: Number.NaN, isComplete: false };

/** Pages that a return after minutes may cost: who was further down begins at the top again. */
const handful = 5;

/** Collects the pages of a list: a field of a controller, with which it ends. */
export class PagedListController<T> {
  items: T[] = [];
  /** The last page has come; stays true while the list is asked for again, so that nothing flickers. */
  isComplete = false;
  /** How often the user's place was given up: each time the view begins at the top again. */
  scrollResets = 0;
  readonly #load: PageLoader<T>;
  readonly #options: Required<Omit<PagedListOptions<T>, keyof QueryOptions | 'isAppendOnly'>>;
  readonly #question: BaseQuery;
  #next = 1;
  #total = Number.NaN;
  /** How many pages the user has come down, and how long the list was then: an update that reads more isn't their doing. */
  #reached = { count: 1, total: Number.NaN };
  /** What has become of single entries since the last question: its answer may not know yet. */
  readonly #changes = new Map<unknown, T[]>();

  constructor(about: QueryTags, load: PageLoader<T>, options: PagedListOptions<T>) {
    this.#load = load;
    this.#options = { pageSize: 10, isLast: lastPage.empty, exceedsTotal: false, ...options };
    this.#question = new BaseQuery(
      about,
      options,
      () => void (options.isAppendOnly ? this.loadNewer() : this.refetch()),
    );
    makeAutoObservable(this, { items: observableShallow }, { autoBind: true });
  }

  /** `end`: there are no more items. `failed`: the next page is still to come. */
  get state(): BaseQuery['state'] | 'end' {
    const { state } = this.#question;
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
    this.#next = 1;
    return this.reload();
  }

  /** Asks for the same list again: its items stay in sight until the new ones are there. */
  reload(): Promise<void> {
    return this.#show(() => this.#read(1));
  }

  /**
   * Asks again for all that has been loaded, since some of it may have changed. The user keeps their place, after
   * minutes away only where a few pages lead to it.
   */
  refetch(): Promise<void> {
    const reached = this.#reached;
    const most = this.#question.isTooOld ? handful : Math.max(handful, 2 * reached.count);
    let isFound: boolean;
    const read = async () => {
      isFound = reached.count <= most;
      const pages = await this.#read(isFound ? reached.count : 1);
      if (!pages?.ok || !isFound) return pages;
      // New entries have pushed the old ones down.
      const pushed = Math.max(0, Math.ceil((pages.data.total - reached.total) / this.#options.pageSize)) || 0;
      isFound = reached.count + pushed <= most;
      return isFound && pushed && !pages.data.isComplete ? this.#read(pushed, pages.data) : pages;
    };
    const then = () => {
      if (isFound) this.#reached = reached;
      else this.scrollResets++;
    };
    return this.#show(read, { then });
  }

  /**
   * Asks for what has come on top: for lists of which nothing else changes. The user keeps their place, and as a
   * rule one page does, however many have been loaded.
   */
  loadNewer(): Promise<void> {
    return this.#show(() => this.#readNews());
  }

  /** Asks for the next page, unless something is being asked already or has failed. */
  async loadMore(): Promise<void> {
    if (this.state === 'idle') await this.#show(() => this.#readMore(), { isMore: true });
  }

  /** Puts a newer state of an entry into its place. */
  replace(item: T): void {
    this.#change(item, [item]);
  }

  remove(item: T): void {
    this.#change(item, []);
  }

  #change(item: T, now: T[]): void {
    this.#changes.set(this.#options.id(item), now);
    this.items = this.#withChanges(this.items);
  }

  #withChanges(items: T[]): T[] {
    return items.flatMap((item) => this.#changes.get(this.#options.id(item)) ?? [item]);
  }

  async #show(
    read: () => Promise<FetchResult<Pages<T>>>,
    { then = () => {}, isMore = false } = {},
  ): Promise<void> {
    const ask = () => {
      this.#changes.clear();
      return read();
    };
    const take = ({ items, next, total, isComplete }: Pages<T>) => {
      this.items = this.#withChanges(items);
      this.#next = next;
      this.#total = total;
      this.isComplete = isComplete;
      this.#reached = { count: Math.max(1, next - 1), total };
      then();
    };
    await this.#question.ask(ask, take, isMore);
  }

  /** Reads so many more pages, all at once: a service gives only so many entries at a time. */
  async #read(count: number, before: Pages<T> = nothing): Promise<FetchResult<Pages<T>>> {
    const numbers = Array.from({ length: count }, (_, index) => before.next + index);
    const answers = await Promise.all(numbers.map((pageNum) => this.#ask(pageNum)));
    let pages = before;
    for (const answer of answers) {
      if (!answer?.ok) return answer;
      if (!pages.isComplete) pages = this.#append(pages, answer.data);
    }
    return { ok: true, data: pages };
  }

  async #readNews(): Promise<FetchResult<Pages<T>>> {
    let news: Pages<T> = nothing;
    let items: T[];
    let isGapless: boolean;
    do {
      const answer = await this.#ask(news.next);
      if (!answer?.ok) return answer;
      news = this.#append(news, answer.data);
      items = this.#append(news, { list: this.items }).items;
      isGapless = items.length < news.items.length + this.items.length;
    } while (!isGapless && !news.isComplete && this.items.length > 0);
    if (!isGapless) return { ok: true, data: news };
    // The next page begins with the last of these. To `#readMore` that looks as if as many had come on top.
    const { pageSize } = this.#options;
    const total = news.total - (items.length % pageSize);
    const next = Math.floor(items.length / pageSize) + 1;
    return { ok: true, data: { items, next, total, isComplete: this.isComplete } };
  }

  async #readMore(): Promise<FetchResult<Pages<T>>> {
    const before: Pages<T> = { items: this.items, next: this.#next, total: this.#total, isComplete: false };
    let after = before;
    let received = 0;
    // New entries push old ones onto the next page, where they come again: perhaps nothing else does. That ends at twice
    // what is known, or a service that sends the same page for ever would be asked for ever.
    do {
      const answer = await this.#ask(after.next);
      if (!answer?.ok) return answer;
      after = this.#append(after, answer.data);
      received += answer.data.list.length;
    } while (after.items.length === before.items.length && !after.isComplete && after.next < 2 * before.next);
    const repeated = before.items.length + received - after.items.length;
    const grown = after.total - before.total;
    // If that doesn't add up, others have left, and entries that have moved up would be missed.
    const all =
      Number.isNaN(grown) || grown === repeated
        ? { ok: true as const, data: after }
        : await this.#read(before.next);
    if (all?.ok && all.data.items.length <= before.items.length) all.data.isComplete = true;
    return all;
  }

  async #ask(pageNum: number): Promise<FetchResult<ListPage<T>>> {
    const answer = await this.#load({ pageNum, pageSize: this.#options.pageSize });
    if (!answer?.ok) return answer;
    const { data } = answer;
    return { ok: true, data: 'list' in data ? data : { list: data } };
  }

  #append({ items, next, total }: Pages<T>, page: ListPage<T>): Pages<T> {
    const { id, isLast, pageSize, exceedsTotal } = this.#options;
    const known = new Set(items.map((item) => id(item) || JSON.stringify(item)));
    const added = page.list.filter((item) => {
      // One without an id is known by all that it says.
      const key = id(item) || JSON.stringify(item);
      return !known.has(key) && known.add(key);
    });
    const all = [...items, ...added];
    const newTotal = page.total == null ? total : Number(page.total);
    // Some services announce more pages after an empty one.
    const isComplete =
      lastPage.empty(page) ||
      isLast(page, { pageNum: next, pageSize }) ||
      (!exceedsTotal && all.length >= newTotal);
    return { items: all, next: next + 1, total: newTotal, isComplete };
  }
}
