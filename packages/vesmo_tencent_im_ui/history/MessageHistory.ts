import { makeAutoObservable, observable } from 'mobx';
import { Query } from '#kv_component_library/state/Query.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { ConversationId, Message } from '#kv_tencent_im_sdk/MessagingService.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';
import { unknownPosition } from '#vesmo_tencent_im_ui/outbox/storedMessages.ts';
import type { UnsentMessage } from '#vesmo_tencent_im_ui/outbox/UnsentMessage.ts';

/** Number of consecutive positions in one block. A block is rendered as a whole or not at all. */
const blockSize = 10;
const [firstPage, furtherPage] = [20, 60];

/** The messages of a conversation, loaded page by page from the newest to the oldest. */
export class MessageHistory {
  /** Messages grouped by their position, the oldest first. A new message therefore changes only one block. */
  readonly #blocks = observable.map<number, readonly Message[]>([], { deep: false });
  /** Loads the messages before the oldest loaded one. The result is whether there may be more. */
  readonly #older = new Query(
    'untagged',
    async () => {
      const { conversationId } = this;
      const before = this.oldest?.position;
      const count = this.isKnown ? furtherPage : firstPage;
      const { messages } = await messaging.service.fetchHistory({ conversationId, before, count });
      const first = messages[0]?.position ?? 0;
      const end = before ?? Number.POSITIVE_INFINITY;
      this.take([...messages, ...this.#early.filter(({ position }) => position >= first)]);
      // A page without older messages also means that there are no more.
      return { ok: true, data: first > 1 && first < end };
    },
    { isNeverStale: true },
  );

  /** Ids of the recalled messages. */
  readonly #recalled = observable.set<string>();
  /** Ids of the deleted messages, of which older copies may still arrive. */
  readonly #deleted = new Set<string>();
  /** Events for messages that are older than the loaded ones. */
  readonly #early: Message[] = [];

  constructor(readonly conversationId: ConversationId) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Whether the first page was loaded. */
  get isKnown(): boolean {
    return this.#older.data !== undefined;
  }

  get state() {
    return this.#older.data === false ? 'end' : this.#older.state;
  }

  async loadMore(): Promise<void> {
    await this.#older.load();
  }

  /** The numbers of the blocks, the oldest first. */
  get blocks(): number[] {
    return [...this.#blocks.keys()].sort((a, b) => a - b);
  }

  messagesIn(block: number): readonly Message[] {
    return this.#blocks.get(block) ?? [];
  }

  /** All loaded messages, the oldest first. */
  get messages(): Message[] {
    return this.blocks.flatMap((block) => this.messagesIn(block));
  }

  /** Returns the position of the last loaded message before an unsent one, or 0 if there is none. */
  positionBefore({ after, order }: Pick<UnsentMessage, 'after' | 'order'>): number {
    const isBefore = ({ position, time }: Message) =>
      after === unknownPosition ? time <= order : position <= after;
    for (const block of [...this.blocks].reverse()) {
      const last = this.messagesIn(block).findLast(isBefore);
      if (last) return last.position;
    }
    return 0;
  }

  isRecalled(id: string): boolean {
    return this.#recalled.has(id);
  }

  get oldest(): Message | undefined {
    return this.messagesIn(this.blocks[0] ?? 0)[0];
  }

  get newest(): Message | undefined {
    return this.messagesIn(this.blocks.at(-1) ?? 0).at(-1);
  }

  /**
   * Handles an event for a message. If the message is older than the loaded ones, it is added later, together
   * with its neighbours, so that there are no gaps. If none is loaded, only the newest message is added at once.
   */
  receive(message: Message): void {
    const first = this.oldest?.position ?? outbox.endOf(this.conversationId);
    const isNear = message.position >= first;
    if (isNear || this.state === 'end') this.take([message]);
    // The request for the page with this message may be in flight and return an older state.
    else this.#early.push(message);
  }

  /** Adds or updates messages. The same message may arrive several times. */
  take(messages: readonly Message[]): void {
    const changed = new Map<number, Map<number, Message>>();
    for (const message of messages) {
      const number = Math.floor(message.position / blockSize);
      const block = changed.get(number) ?? new Map(this.messagesIn(number).map((one) => [one.position, one]));
      changed.set(number, block);
      // If the response to sending this message got lost, this is the first sign that it has arrived.
      outbox.markStored(message);
      const known = block.get(message.position);
      // The response to sending a message can be older than an event, so don't undo a recall or a read mark.
      const isRecalled = message.isRecalled || known?.isRecalled;
      const isRead = message.isRead || known?.isRead;
      if (isRecalled) this.#recalled.add(message.id);
      if (message.isDeleted) this.#deleted.add(message.id);
      if (this.#deleted.has(message.id)) block.delete(message.position);
      else block.set(message.position, { ...message, isRecalled, isRead });
    }
    for (const [number, block] of changed) {
      const inOrder = [...block.values()].sort((a, b) => a.position - b.position);
      if (inOrder.length > 0) this.#blocks.set(number, inOrder);
      else this.#blocks.delete(number);
    }
    const isEverythingDeleted = this.isKnown && !this.oldest;
    if (isEverythingDeleted && this.state === 'idle') void this.loadMore();
  }
}
