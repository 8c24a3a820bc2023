import { makeAutoObservable } from 'mobx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';

/** The main page's tabs and unread messages. Pages of all areas read it; a tab reloads when it comes into sight. */
export class MainMessageController {
  tabIndex = 0;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** All unread messages. */
  get unreadTotal(): number {
    return messaging.unreadTotal;
  }

  switchTab(index: number): void {
    this.tabIndex = index;
  }
}
