import { makeAutoObservable, observable } from 'mobx';
import { Query } from '#kv_component_library/state/Query.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { ConversationId, Message } from '#kv_tencent_im_sdk/MessagingService.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';
import { unknownPosition } from '#vesmo_tencent_im_ui/outbox/storedMessages.ts';
import type { UnsentMessage } from '#vesmo_tencent_im_ui/outbox/UnsentMessage.ts';

/** Messages that are drawn, and put away, together. */
const blockSize = 10;
const [firstPage, furtherPage] = [20, 60];

/** What has been said in a conversation, from the newest message back. */
export class MessageHistory {
  /** Oldest first, by their place in the conversation: a new message changes one block of them. */
  readonly #blocks = observable.map<number, readonly Message[]>([], { deep: false });
  /** Asks for those before the oldest; answers whether there may be more. */
  readonly #older = new Query(
    'untagged',
    async () => {
      const { conversationId } = this;
      const before = this.oldest?.position;
      const count = before === undefined ? firstPage : furtherPage;
      const { messages } = await messaging.service.fetchHistory({ conversationId, before, count });
      const first = messages[0]?.position ?? 0;
      const end = before ?? Number.POSITIVE_INFINITY;
      this.take([...messages, ...this.#early.filter(({ position }) => position >= first && position < end)]);
      // A page that brings nothing older ends it too.
      return { ok: true, data: first > 1 && first < end };
    },
    { isNeverStale: true },
  );

  /** Of the messages that were taken back. */
  readonly #recalled = observable.set<string>();
  /** What was heard of messages that lie further back than those that are there. */
  readonly #early: Message[] = [];

  constructor(readonly conversationId: ConversationId) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** The first page is there. */
  get isKnown(): boolean {
    return this.#older.data !== undefined;
  }

  get state() {
    return this.#older.data === false ? 'end' : this.#older.state;
  }

  async loadMore(): Promise<void> {
    await this.#older.load();
  }

  /** The numbers of the blocks, oldest first. */
  get blocks(): number[] {
    return [...this.#blocks.keys()].sort((a, b) => a - b);
  }

  messagesIn(block: number): readonly Message[] {
    return this.#blocks.get(block) ?? [];
  }

  /** All that are known, oldest first. */
  get messages(): Message[] {
    return this.blocks.flatMap((block) => this.messagesIn(block));
  }

  /** The place of the last known message before one that isn't sent yet; 0 when there is none. */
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

  /** The service tells of it. One that lies further back comes with its neighbours: none may be missing between. */
  receive(message: Message): void {
    const { oldest } = this;
    const isNear = !!oldest && message.position >= oldest.position;
    if (isNear || this.state === 'end') this.take([message]);
    // The page that holds it may be on its way, as it was before.
    else this.#early.push(message);
  }

  /** Each comes once, however often the service tells of it. */
  take(messages: readonly Message[]): void {
    const changed = new Map<number, Map<number, Message>>();
    for (const message of messages) {
      const number = Math.floor(message.position / blockSize);
      const block = changed.get(number) ?? new Map(this.messagesIn(number).map((one) => [one.position, one]));
      changed.set(number, block);
      // Where the answer got lost, this is the first to tell that it has arrived.
      outbox.markStored(message);
      const known = block.get(message.position);
      // The answer to the sending can be older than what was heard meanwhile.
      const isRecalled = message.isRecalled || known?.isRecalled;
      const isRead = message.isRead || known?.isRead;
      if (isRecalled) this.#recalled.add(message.id);
      if (message.isDeleted) block.delete(message.position);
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
