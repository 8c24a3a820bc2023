import { makeAutoObservable, reaction, when } from 'mobx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { showOutcome } from '#kv_component_library/overlays/toast.tsx';
import { failures } from '#kv_component_library/state/failures.ts';
import { untilRetry } from '#kv_component_library/state/untilRetry.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import {
  isRefusal,
  type Message,
  type OutgoingMessage,
  RefusalCode,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { readKeptMessages } from './keptMessages.ts';
import { forgetSources } from './ownFiles.ts';
import { UnsentMessage } from './UnsentMessage.ts';

/** ms after which a message is sent again for the first time, and at most. */
const [firstPause, longestPause] = [1000, 16_000];

/**
 * What the user has written and the service hasn't stored yet. It outlives the page on which it was written, and the
 * app: it sends until the service has said what becomes of it, and tells the user wherever they are.
 */
export class Outbox {
  /** In the order of writing. */
  messages: UnsentMessage[] = [];
  /** In which something is on its way. */
  readonly #busyLines = new Set<string>();
  /** The last place that was heard of in each conversation. */
  readonly #ends = new Map<string, number>();
  /** Ids of those that were deleted while they may have been on their way. */
  readonly #withdrawn = new Set<string>();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Once, before anybody is signed in. */
  start(): void {
    messaging.onMessage(this.settle);
    reaction(
      () => messaging.userId,
      (userId) => {
        forgetSources();
        if (userId) void this.resume(userId);
      },
    );
    reaction(
      () => messaging.isOnline,
      (isOnline) => isOnline && failures.retryLost(),
    );
  }

  /** Those of the signed-in user. */
  messagesTo(conversationId: string): UnsentMessage[] {
    return this.messages.filter(({ isOwn, message }) => isOwn && message.conversationId === conversationId);
  }

  /** It was tried in vain, or something before it was. */
  isHeldUp({ line, order }: UnsentMessage): boolean {
    return this.messages.some((one) => one.isWaiting && one.line === line && one.order <= order);
  }

  isRefused(id: string): boolean {
    return this.messages.some(({ message, isRefused }) => isRefused && message.id === id);
  }

  /** Nothing is known yet of what becomes of it. */
  isSending(id: string): boolean {
    const unsent = this.messages.find(({ message }) => message.id === id);
    return !!unsent && !unsent.isRefused && !this.isHeldUp(unsent);
  }

  /** With a file, the message's content tells where that lies as soon as it is up. */
  send(message: OutgoingMessage, receiver: string, file?: File): void {
    const { userId } = messaging;
    const order = Math.max(Date.now(), 1 + (this.messages.at(-1)?.order ?? 0));
    const after = this.#endOf(message.conversationId);
    const kept = { userId, receiver, order, after, isRefused: false, message, file };
    const unsent = new UnsentMessage(kept, true);
    this.messages.push(unsent);
    void unsent.keep();
    void this.#work(unsent.line);
    if (this.isHeldUp(unsent)) tellWhoHasLeft(unsent, '还在等待发送');
  }

  /** The user doesn't want to wait. */
  retry(unsent: UnsentMessage): void {
    if (unsent.isRefused) unsent.refuse(false);
    void this.#work(unsent.line);
    failures.retry();
  }

  /** The service has this one: what the user has written after it stands behind it. */
  settle({ id, conversationId, position }: Message): void {
    this.#ends.set(conversationId, Math.max(this.#ends.get(conversationId) ?? 0, position));
    if (this.#withdrawn.delete(id)) recall({ id, conversationId });
    const unsent = this.messages.find(({ message }) => message.id === id);
    if (!unsent) return;
    for (const one of this.messagesTo(conversationId)) if (one.order > unsent.order) one.moveBehind(position);
    this.#remove(unsent);
  }

  /** The user doesn't want them sent. One that has gone out all the same is taken back. */
  withdraw(messages: readonly OutgoingMessage[]): void {
    for (const { id, conversationId } of messages) {
      const unsent = this.messages.find(({ message }) => message.id === id);
      if (unsent) {
        this.#withdrawn.add(id);
        this.#remove(unsent);
      } else {
        recall({ id, conversationId });
      }
    }
  }

  #remove(unsent: UnsentMessage): void {
    this.messages = this.messages.filter((one) => one !== unsent);
    void unsent.forget();
  }

  /** What the user's last run of the app didn't send goes out now. */
  async resume(userId: string): Promise<void> {
    const kept = await readKeptMessages(userId);
    const known = new Set(this.messages.map(({ message }) => message.id));
    const unsent = kept
      .filter(({ message }) => !known.has(message.id))
      .map((one) => new UnsentMessage(one, false));
    this.add(unsent);
    for (const { line } of unsent) void this.#work(line);
  }

  add(messages: readonly UnsentMessage[]): void {
    this.messages = [...messages, ...this.messages];
  }

  /** Where the next message will stand; as far down as possible while nothing is known of the conversation. */
  #endOf(conversationId: string): number {
    const { data } = messaging.list;
    const last = data?.find(({ id }) => id === conversationId)?.lastMessage?.position ?? 0;
    return Math.max(this.#ends.get(conversationId) ?? 0, data ? last : Number.MAX_SAFE_INTEGER);
  }

  /** Sends what stands in a line, one after the other. Only what is refused steps aside. */
  async #work(line: string): Promise<void> {
    if (this.#busyLines.has(line)) return;
    this.#busyLines.add(line);
    const first = () => this.messages.find((one) => one.line === line && !one.isRefused);
    for (let next = first(); next; next = first()) await this.#deliver(next);
    this.#busyLines.delete(line);
  }

  /** Until a step is done, is refused or isn't wanted any more. */
  async #deliver(unsent: UnsentMessage): Promise<void> {
    const { signal, line } = unsent;
    const isOver = new Promise<void>((resolve) => signal.addEventListener('abort', () => resolve()));
    for (let pause = firstPause; !signal.aborted; pause = Math.min(2 * pause, longestPause)) {
      // Never in the name of another user.
      await Promise.race([isOver, when(() => unsent.isOwn)]);
      if (await unsent.isSettledElsewhere()) return this.#remove(unsent);
      try {
        await Promise.race([isOver, unsent.advance()]);
        unsent.wait(false);
        // Once its file is up, it may stand in another line.
        if (unsent.line !== line) void this.#work(unsent.line);
        return;
      } catch (error) {
        if (isRefusal(error, RefusalCode.call)) {
          unsent.refuse(true);
          return showOutcome(`给${unsent.receiver}的消息发送失败`);
        }
        // The service may have stored it all the same: sent again, it is one message, and the answer tells.
        if (pause > firstPause && !unsent.isWaiting) {
          unsent.wait(true);
          // Of those of an earlier run they know.
          if (unsent.isNew) tellWhoHasLeft(unsent, '还在等待发送');
        }
        await untilRetry(pause, signal);
      }
    }
  }
}

/** Where that fails, the message stands in the chat, as it is. */
const recall = (message: { id: string; conversationId: string }) =>
  void messaging.service.recall(message).catch(console.error);

function tellWhoHasLeft({ isOwn, receiver, message }: UnsentMessage, what: string): void {
  const isSeen = appNavigator.currentPage?.arguments.conversationId === message.conversationId;
  if (isOwn && !isSeen) showOutcome(`给${receiver}的消息${what}`);
}

export const outbox = new Outbox();
