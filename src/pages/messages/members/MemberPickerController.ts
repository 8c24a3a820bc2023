import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { searchSingleChatMembers } from '../api.ts';
import type { TruckOwnerItem } from '../models.ts';

const options = { id: ({ userId }: TruckOwnerItem) => userId, pageSize: 20, isLast: lastPage.pages };

/** Lets the user find a person to chat with, by name or plate. */
export class MemberPickerController {
  /** The text in the search field. */
  text = '';
  /** The text for which the results are shown; "" for all people. */
  keyword = '';
  isSearching = false;
  readonly all = new PagedListController('untagged', (query) => searchSingleChatMembers('', query), options);
  readonly found = new PagedListController(
    'untagged',
    (query) => searchSingleChatMembers(this.keyword, query),
    options,
  );
  #stopWaiting = () => {};

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.all.refresh();
  }

  /** Starts the search when the user stops typing. */
  type(text: string): void {
    this.text = text;
    this.#stopWaiting();
    this.#stopWaiting = this.route.after(1000, this.search);
  }

  search(): void {
    this.#stopWaiting();
    this.keyword = this.text.trim();
    this.isSearching = this.keyword !== '';
    if (this.isSearching) void this.found.refresh();
  }

  startSearch(): void {
    this.isSearching = true;
  }

  cancelSearch(): void {
    this.text = '';
    this.search();
  }

  choose(member: TruckOwnerItem): void {
    this.route.close(member);
  }
}
