import { makeAutoObservable } from 'mobx';
import { conversationCategory, countUnread } from '#common/messaging/conversationCategory.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';

/**
 * The selected tab of the main page, and the number of unread messages. Used by pages of all areas. A tab
 * reloads when the user switches to it.
 */
export class MainMessageController {
  tabIndex = 0;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Number of unread messages in the message centre. */
  get unreadTotal(): number {
    return countUnread(messaging.conversations.filter(({ id }) => conversationCategory(id)));
  }

  switchTab(index: number): void {
    this.tabIndex = index;
  }
}
