import { makeAutoObservable, observableRef } from 'mobx';
import { createRef } from 'react';
import {
  conversationCategory,
  countUnread,
  type MessageCategory,
} from '#common/messaging/conversationCategory.ts';
import { newestNotice, watchNotices } from '#common/messaging/watchNotices.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { PagedListController, type PageParams } from '#kv_component_library/state/PagedListController.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';
import { markVisibleAsRead } from '#vesmo_tencent_im_ui/markVisibleAsRead.ts';
import { fetchSystemMessagePage } from './notices/api.ts';
import type { SystemMessage } from './notices/models.ts';

/** State of the message centre: the selected section, the notices and the unread counts. */
export class MessageController {
  category: MessageCategory = 'systemMessage';
  readonly notices = new PagedListController('untagged', (query) => this.#fetchNotices(query), {
    id: ({ id }) => id,
    isAppendOnly: true,
  });
  /** Id of the newest notice when the top of the list was last requested. */
  fetchedNotice: string | undefined = undefined;
  /** The topmost notice that the user has seen. */
  seenNotice: SystemMessage | undefined = undefined;
  /** The element of the first notice. */
  readonly topNotice = createRef<HTMLDivElement>();
  #readAgain = () => {};

  constructor(readonly route: Route) {
    makeAutoObservable(this, { seenNotice: observableRef, topNotice: false }, { autoBind: true });
  }

  start(): void {
    void this.notices.refresh();
    this.route.onDispose(watchNotices(this.notices.loadNewer));
    this.#readAgain = markVisibleAsRead(this.route, () =>
      this.hasSeenAllNotices ? this.conversationsOf('systemMessage') : [],
    );
  }

  select(category: MessageCategory): void {
    this.category = category;
    this.#readAgain();
    if (category !== 'systemMessage') return;
    void this.notices.loadNewer();
    // If there are unread notices, scroll to the top. Otherwise keep the scroll position.
    if (this.unreadOf(category)) this.route.after(0, this.showTopNotice);
  }

  showTopNotice(): void {
    this.topNotice.current?.parentElement?.scrollTo({ top: 0 });
  }

  see(notice: SystemMessage): void {
    this.seenNotice = notice;
  }

  /** Whether the user has seen all notices, including the newest one, which may not be loaded yet. */
  get hasSeenAllNotices(): boolean {
    const { state, items } = this.notices;
    const isListed = (state === 'idle' || state === 'end') && this.fetchedNotice === newestNotice();
    return isListed && items[0] === this.seenNotice;
  }

  conversationsOf(category: MessageCategory): Conversation[] {
    return messaging.conversations.filter(({ id }) => conversationCategory(id) === category);
  }

  unreadOf(category: MessageCategory): number {
    return countUnread(this.conversationsOf(category));
  }

  openChat({ id, name }: Pick<Conversation, 'id' | 'name'>): void {
    void this.route.push('/chat', { conversationId: id, name });
  }

  async chooseMember(): Promise<void> {
    const member = await this.route.push('/chat_members');
    if (member) this.openChat({ id: `c2c_${member.userId}`, name: member.userName });
  }

  #fetchNotices(query: PageParams) {
    if (query.pageNum === 1) this.fetchedNotice = newestNotice();
    // Don't show errors of this list while the user is looking at another section.
    const isVisible = this.route.isOnTop && this.category === 'systemMessage';
    return fetchSystemMessagePage(query, isVisible);
  }
}
