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

/** One conversation: what has been said, and what the user adds. */
export class ChatController {
  readonly conversationId: string;
  /** Of the other one, or of the group. */
  readonly name: string;
  readonly history: MessageHistory;
  /** Something new has come while the user reads older messages. */
  hasNews = false;
  /** In which the messages lie: 0 is at the newest one. */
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
      // What hasn't been in sight hasn't been read; but who leaves the chat has done with it.
      this.history.isKnown && (!this.hasNews || this.route.isDisposed)
        ? messaging.conversations.filter(({ id }) => id === this.conversationId)
        : [],
    );
  }

  get isGroup(): boolean {
    return isGroup(this.conversationId);
  }

  /** What isn't sent yet stands where it was written: by the place of the message before it, 0 for none. */
  get unsentByPosition(): ReadonlyMap<number, UnsentMessage[]> {
    const byPosition = new Map<number, UnsentMessage[]>();
    for (const one of outbox.messagesTo(this.conversationId)) {
      const { oldest, state } = this.history;
      const after = this.history.positionBefore(one);
      // It comes with the older messages; one that failed is no hurry while the first ones load.
      const comesLater = state !== 'end' && (!!oldest || (one.state === 'refused' && state !== 'failed'));
      const isBeforeLoadedMessages = after === 0 && one.after > 0;
      if (isBeforeLoadedMessages && comesLater) continue;
      byPosition.set(after, [...(byPosition.get(after) ?? []), one]);
    }
    return byPosition;
  }

  /** All that are there, as the list shows them; none that was taken back. */
  get messages(): (Message | OutgoingMessage)[] {
    const unsentAt = (after: number) => this.unsentByPosition.get(after)?.map(({ message }) => message) ?? [];
    const others = this.history.messages.flatMap((message) => [
      ...(message.isRecalled ? [] : [message]),
      ...unsentAt(message.position),
    ]);
    return [...unsentAt(0), ...others];
  }

  /** At the app's very start, nobody knows in whose name. */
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
