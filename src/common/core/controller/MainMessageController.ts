import { makeAutoObservable } from 'mobx';
import { conversationCategory, countUnread } from '#common/messaging/conversationCategory.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';

/** The main page's tabs and unread messages. Pages of all areas read it; a tab reloads when it comes into sight. */
export class MainMessageController {
  tabIndex = 0;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** All unread messages that the message centre shows. */
  get unreadTotal(): number {
    return countUnread(messaging.conversations.filter(({ id }) => conversationCategory(id)));
  }

  switchTab(index: number): void {
    this.tabIndex = index;
  }
}
