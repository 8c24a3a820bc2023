import { makeAutoObservable, observable, when } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message } from '#kv_tencent_im_sdk/MessagingService.ts';
import { outbox, type UnsentMessage } from './Outbox.ts';
import { readInSight } from './readInSight.ts';

const pageSize = 20;

/** One conversation: what has been said, from the newest message back, and what the user writes. */
export class ChatController {
  readonly conversationId: string;
  readonly name: string;
  text = '';
  /** By id: each comes once, however often the service tells of it. */
  readonly #messages = observable.map<string, Message>([], { deep: false });
  /** Asks for those before the oldest; answers whether there may be more. */
  readonly #older = new Loaded(async () => {
    const { conversationId } = this;
    const before = this.items[0]?.position;
    const { messages } = await messaging.service.fetchHistory({ conversationId, before, count: pageSize });
    this.#take(...messages);
    return { ok: true, data: (messages[0]?.position ?? 1) > 1 };
  });

  constructor(readonly route: Route) {
    this.conversationId = String(route.arguments.conversationId);
    this.name = String(route.arguments.name ?? '');
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    this.route.add(
      messaging.onMessage((message) => {
        if (message.conversationId === this.conversationId) this.#take(message);
      }),
    );
    this.route.add(when(() => messaging.userId !== '', this.loadMore));
    readInSight(this.route, () =>
      // Before the history has come, the user hasn't seen what is unread.
      this.#older.data === undefined
        ? []
        : messaging.conversations.filter(({ id }) => id === this.conversationId),
    );
  }

  /** Oldest first. */
  get items(): Message[] {
    return [...this.#messages.values()].sort((a, b) => a.position - b.position);
  }

  get unsent(): UnsentMessage[] {
    return outbox.messagesTo(this.conversationId).filter(({ message }) => !this.#messages.has(message.id));
  }

  get state() {
    return this.#older.data === false ? 'end' : this.#older.state;
  }

  async loadMore(): Promise<void> {
    await this.#older.load();
  }

  type(text: string): void {
    this.text = text;
  }

  /** Before messaging has begun, nobody knows in whose name. */
  get canSend(): boolean {
    return this.text.trim() !== '' && messaging.userId !== '';
  }

  write(): void {
    if (!this.canSend) return;
    const text = this.text.trim();
    this.text = '';
    const { conversationId } = this;
    outbox.send({ id: crypto.randomUUID(), conversationId, content: { kind: 'text', text } }, this.name);
  }

  #take(...messages: Message[]): void {
    for (const message of messages) this.#messages.set(message.id, message);
  }
}
