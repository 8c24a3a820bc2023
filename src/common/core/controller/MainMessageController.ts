import { makeAutoObservable } from 'mobx';

/** The main page's tabs and unread messages. Pages of all areas read it; a tab reloads when it comes into sight. */
export class MainMessageController {
  tabIndex = 0;
  /** All unread messages. */
  unreadTotal = 0;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  switchTab(index: number): void {
    this.tabIndex = index;
  }
}
