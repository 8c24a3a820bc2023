import { makeAutoObservable, when } from 'mobx';
import { createRef } from 'react';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message, MessageContent, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { MessageHistory } from './history/MessageHistory.ts';
import { isGroup } from './isGroup.ts';
import { markVisibleAsRead } from './markVisibleAsRead.ts';
import { outbox } from './outbox/Outbox.ts';
import type { UnsentMessage } from './outbox/UnsentMessage.ts';

/** State of one open conversation: its message history, and the messages that the user sends. */
export class ChatController {
  readonly conversationId: string;
  /** Name of the other user or of the group. */
  readonly name: string;
  readonly history: MessageHistory;
  /** Whether a new message has arrived while the user is reading older ones. */
  hasNews = false;
  /** The scrolling element with the messages. A `scrollTop` of 0 is at the newest message. */
  readonly scroller = createRef<HTMLDivElement>();

  constructor(readonly route: PageRoute<'/chat'>) {
    this.conversationId = route.arguments.conversationId;
    this.name = route.arguments.name;
    this.history = new MessageHistory(this.conversationId);
    makeAutoObservable(this, { scroller: false }, { autoBind: true });
  }

  start(): void {
    this.route.onDispose(
      messaging.onMessage((message) => {
        if (message.conversationId === this.conversationId) this.history.receive(message);
      }),
    );
    this.route.onDispose(when(() => messaging.isSignedIn, this.history.loadMore));
    markVisibleAsRead(this.route, () =>
      // Messages that weren't visible don't count as read until the user leaves the chat.
      this.history.isKnown && (!this.hasNews || this.route.isDisposed)
        ? messaging.conversations.filter(({ id }) => id === this.conversationId)
        : [],
    );
  }

  get isGroup(): boolean {
    return isGroup(this.conversationId);
  }

  /** Unsent messages, grouped by the position of the message after which they are shown (0 if there is none). */
  get unsentByPosition(): ReadonlyMap<number, UnsentMessage[]> {
    const byPosition = new Map<number, UnsentMessage[]>();
    for (const one of outbox.messagesTo(this.conversationId)) {
      const { isKnown, oldest, state } = this.history;
      const after = this.history.positionBefore(one);
      // Messages that belong further up appear together with the older messages. While the first messages
      // load, failed ones can wait, too.
      const comesLater =
        state !== 'end' && ((isKnown && !!oldest) || (one.state === 'refused' && state !== 'failed'));
      const isBeforeLoadedMessages = after === 0 && one.after > 0;
      if (isBeforeLoadedMessages && comesLater) continue;
      byPosition.set(after, [...(byPosition.get(after) ?? []), one]);
    }
    return byPosition;
  }

  /** All loaded and unsent messages in the order of the list, without recalled ones. */
  get messages(): (Message | OutgoingMessage)[] {
    const unsentAt = (after: number) => this.unsentByPosition.get(after)?.map(({ message }) => message) ?? [];
    const others = this.history.messages.flatMap((message) => [
      ...(message.isRecalled ? [] : [message]),
      ...unsentAt(message.position),
    ]);
    return [...unsentAt(0), ...others];
  }

  /** False right after the start, until the app knows the user. */
  get canSend(): boolean {
    return messaging.userId !== '';
  }

  send(content: MessageContent, more: Pick<OutgoingMessage, 'mentions' | 'quote'> = {}, file?: File): void {
    const { conversationId, name } = this;
    outbox.send({ id: crypto.randomUUID(), conversationId, content, ...more }, name, file);
  }

  noteNews(hasNews: boolean): void {
    this.hasNews = hasNews;
  }

  showNewest(): void {
    this.scroller.current?.scrollTo({ top: 0 });
  }
}
