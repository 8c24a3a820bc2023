import { makeAutoObservable, observableShallow } from 'mobx';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { failures } from './failures.ts';
import { type LoadedOptions, type Told, tellRefusal } from './Loaded.ts';
import { latest } from './latest.ts';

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

export interface PageQuery {
  pageNum: number;
  pageSize: number;
}

/** Asks for one page; some services send just its entries. */
export type PageLoader<T> = (query: PageQuery) => Promise<Told<ListPage<T> | readonly T[]>>;

const lengthOf = ({ received, list }: ListPage<unknown>) => received ?? list.length;

/** How a list learns that a page was the last one: each service has its own way. */
export const lastPage = {
  empty: (page: ListPage<unknown>) => lengthOf(page) === 0,
  short: (page: ListPage<unknown>, { pageSize }: PageQuery) => lengthOf(page) < pageSize,
  hasNextPage: ({ hasNextPage }: ListPage<unknown>) => !hasNextPage,
  pages: ({ pages }: ListPage<unknown>, { pageNum }: PageQuery) => !(pageNum < (pages ?? 0)),
};

interface PagedListOptions<T> extends LoadedOptions {
  /** By what an entry is known again: the list holds each one once. */
  id: (item: T) => unknown;
  pageSize?: number;
  isLast?: (page: ListPage<unknown>, query: PageQuery) => boolean;
}

/** Why there is no page; null when there was no answer. */
type Refusal = { message: string } | null;

interface Pages<T> {
  items: T[];
  /** The page to ask for next. */
  next: number;
  total: number;
  isComplete: boolean;
}

const nothing: Pages<never> = { items: [], next: 1, total: Number.NaN, isComplete: false };

/**
 * Collects the pages of a list: a field of a controller, with which it ends. The newest question counts, and a page
 * that has failed is asked for again.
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
  readonly #newest = latest((read: () => Promise<Pages<T> | Refusal>) => read());
  #next = 1;
  #total = Number.NaN;
  /** How many pages the user has come down, and how long the list was then: an update that reads more isn't their doing. */
  #reached = { count: 1, total: Number.NaN };
  #retry = () => {};
  /** What has become of single entries since the last question: its answer may not know yet. */
  readonly #changes = new Map<unknown, T[]>();

  constructor(load: PageLoader<T>, options: PagedListOptions<T>) {
    this.#load = load;
    this.#options = { pageSize: 10, isLast: lastPage.empty, refusal: '', ...options };
    this.#lifetime?.add(() => failures.remove(this.#retry));
    // One that nobody has asked for yet stays so.
    this.#lifetime?.questions.add(() => (this.state !== 'idle' || this.items.length) && this.update());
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
    return this.#show(() => this.#readAgain(), this.update);
  }

  /**
   * Asks for what has come on top: for lists of which nothing else changes. The user keeps their place, and as a
   * rule one page does, however many have been loaded.
   */
  catchUp(): Promise<void> {
    return this.#show(() => this.#readNews(), this.catchUp);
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

  async #show(read: () => Promise<Pages<T> | Refusal>, retry: () => Promise<void>): Promise<void> {
    if (this.#lifetime?.isOver) return;
    failures.remove(this.#retry);
    this.state = 'loading';
    this.#changes.clear();
    const pages = await this.#newest(read);
    if (pages === 'outdated' || this.#lifetime?.isOver) return;
    if (!pages || 'message' in pages) {
      this.state = 'failed';
      this.#retry = () => void retry();
      failures.add(this.#retry, pages !== null);
      if (pages) tellRefusal(pages, this.#options);
      return;
    }
    this.items = this.#withChanges(pages.items);
    this.#next = pages.next;
    this.#total = pages.total;
    this.isComplete = pages.isComplete;
    this.state = pages.isComplete ? 'end' : 'idle';
    if (retry !== this.update) this.#reached = { count: pages.next - 1, total: pages.total };
  }

  /** Reads the first pages, all at once: a service gives only so many entries at a time. */
  async #read(count: number): Promise<Pages<T> | Refusal> {
    const numbers = Array.from({ length: Math.max(count, 1) }, (_, index) => index + 1);
    const answers = await Promise.all(numbers.map((pageNum) => this.#ask(pageNum)));
    let pages: Pages<T> = nothing;
    for (const answer of answers) {
      if (!answer?.ok) return answer;
      if (!pages.isComplete) pages = this.#append(pages, answer.data);
    }
    return pages;
  }

  /** As far down as before, also when new entries have pushed the old ones there; after a night, not past all of them. */
  async #readAgain(): Promise<Pages<T> | Refusal> {
    const { count, total } = this.#reached;
    const pages = await this.#read(count);
    if (!pages || 'message' in pages || pages.isComplete) return pages;
    const pushed = Math.ceil((pages.total - total) / this.#options.pageSize);
    return pushed > 0 ? this.#read(count + Math.min(pushed, count)) : pages;
  }

  async #readNews(): Promise<Pages<T> | Refusal> {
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
    if (!isGapless) return news;
    // The next page begins with the last of these. To `#readMore` that looks as if as many had come on top.
    const { pageSize } = this.#options;
    const total = news.total - (items.length % pageSize);
    return { items, next: Math.floor(items.length / pageSize) + 1, total, isComplete: this.isComplete };
  }

  async #readMore(): Promise<Pages<T> | Refusal> {
    const answer = await this.#ask(this.#next);
    if (!answer?.ok) return answer;
    const before = { items: this.items, next: this.#next, total: this.#total, isComplete: false };
    let after = this.#append(before, answer.data);
    // New entries push old ones onto the next page, where they come again. If that doesn't add up, others have
    // left, and entries that have moved up would be missed.
    const repeated = before.items.length + answer.data.list.length - after.items.length;
    const grown = after.total - before.total;
    if (!Number.isNaN(grown) && grown !== repeated) {
      const all = await this.#read(before.next);
      if (!all || 'message' in all) return all;
      after = all;
    }
    // A service that sends the same page for ever would be asked for ever.
    return after.items.length > before.items.length ? after : { ...after, isComplete: true };
  }

  async #ask(pageNum: number): Promise<Told<ListPage<T>>> {
    const answer = await this.#load({ pageNum, pageSize: this.#options.pageSize }).catch((error) => {
      console.error(error);
      return null;
    });
    if (!answer?.ok) return answer;
    const { data } = answer;
    return { ok: true, data: 'list' in data ? data : { list: data } };
  }

  #append({ items, next, total }: Pages<T>, page: ListPage<T>): Pages<T> {
    const { id, isLast, pageSize } = this.#options;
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
      lastPage.empty(page) || isLast(page, { pageNum: next, pageSize }) || all.length >= newTotal;
    return { items: all, next: next + 1, total: newTotal, isComplete };
  }
}
