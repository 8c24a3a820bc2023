import { makeAutoObservable } from 'mobx';

export class MainMessageController {
  tabIndex = 0;
  /** 1 while there are unread messages, else 0. */
  badge = 0;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  switchTab(index: number): void {
    this.tabIndex = index;
  }
}
