import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';

/** The main page's tabs and unread messages. Pages of all areas read it; a tab reloads when it comes into sight. */
export class MainMessageController {
  tabIndex: number;
  /** All unread messages. */
  unreadTotal = 0;

  /** As a rule the main page opens with its first tab. */
  constructor(route: Route) {
    this.tabIndex = Number(route.arguments.tab ?? 0);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  switchTab(index: number): void {
    this.tabIndex = index;
  }
}
