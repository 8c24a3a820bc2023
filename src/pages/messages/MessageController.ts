import { makeAutoObservable } from 'mobx';
import { isNotice } from '#common/messaging/isNotice.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';
import { readInSight } from '#vesmo_tencent_im_ui/readInSight.ts';
import { conversationCategory, type MessageCategory } from './conversationCategory.ts';
import type { TruckOwnerItem } from './models.ts';

/** The message centre: which messages are in sight, and which are unread. */
export class MessageController {
  category: MessageCategory = 'systemMessage';

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    // All notices stand in one list.
    readInSight(this.route, () =>
      this.category === 'systemMessage' ? this.conversationsOf('systemMessage') : [],
    );
    this.route.add(
      messaging.onNewMessage((message) => {
        // Who chats or looks for somebody finds the centre as they have left it.
        if (isNotice(message) && this.route.isInSight) this.select('systemMessage');
      }),
    );
  }

  select(category: MessageCategory): void {
    this.category = category;
  }

  conversationsOf(category: MessageCategory): Conversation[] {
    return messaging.conversations.filter((conversation) => conversationCategory(conversation) === category);
  }

  unreadOf(category: MessageCategory): number {
    return this.conversationsOf(category).reduce((sum, { unread }) => sum + unread, 0);
  }

  /** Answers false when that has failed. */
  reload(): Promise<boolean> {
    return messaging.reloadConversations().then(
      () => true,
      () => false,
    );
  }

  openChat({ id, name }: Pick<Conversation, 'id' | 'name'>): void {
    void this.route.push('/chat', { conversationId: id, name });
  }

  async chooseMember(): Promise<void> {
    const member = await this.route.push<TruckOwnerItem>('/chat_members');
    if (member) this.openChat({ id: `c2c_${member.userId}`, name: member.userName });
  }
}
