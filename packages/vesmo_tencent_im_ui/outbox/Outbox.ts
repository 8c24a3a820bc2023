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
import { type MessageFiles, readKeptMessages } from './keptMessages.ts';
import { forgetSources } from './ownFiles.ts';
import { UnsentMessage } from './UnsentMessage.ts';

/** ms after which a message is sent again for the first time, and at most. */
const [firstPause, longestPause] = [1000, 16_000];
const mostTries = 7;

/**
 * What the user has written and the service hasn't stored yet. It outlives the page on which it was written, and the
 * app: it sends until the service has said what becomes of it, and tells the user wherever they are.
 */
export class Outbox {
  messages: UnsentMessage[] = [];
  /** By name, the end of what stands in the line. */
  readonly #lines = new Map<string, Promise<void>>();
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

  /** It can't go out for now, or what stands before it can't. */
  isHeldUp({ order, message }: UnsentMessage): boolean {
    return this.messagesTo(message.conversationId).some((one) => one.isWaiting && one.order <= order);
  }

  isRefused(id: string): boolean {
    return this.messages.some(({ message, isRefused }) => isRefused && message.id === id);
  }

  /** Nothing is known yet of what becomes of it. */
  isSending(id: string): boolean {
    const unsent = this.messages.find(({ message }) => message.id === id);
    return !!unsent && !unsent.isRefused && !this.isHeldUp(unsent);
  }

  /** In the order of writing. The files go up first, and their addresses into the message's content. */
  send(message: OutgoingMessage, receiver: string, files: MessageFiles = {}): void {
    const order = Math.max(Date.now(), 1 + (this.messages.at(-1)?.order ?? 0));
    const { userId } = messaging;
    const after = this.#endOf(message.conversationId);
    const isRefused = false;
    const unsent = new UnsentMessage({ userId, receiver, order, after, isRefused, message, files }, true);
    this.messages.push(unsent);
    this.#deliver(unsent, unsent.keep());
    if (this.isHeldUp(unsent)) tellWhoHasLeft(unsent, '还在等待发送');
  }

  /** One that has been refused takes its turn behind the others, any other is on its way. */
  retry(unsent: UnsentMessage): void {
    for (const one of this.messagesTo(unsent.message.conversationId)) one.wait(false);
    if (unsent.isRefused) {
      unsent.refuse(false);
      this.#deliver(unsent);
    }
    failures.retry();
  }

  /** Where the next message will stand behind; as far down as possible while nothing is known. */
  #endOf(conversationId: string): number {
    const { data } = messaging.list;
    const last = data?.find(({ id }) => id === conversationId)?.lastMessage?.position ?? 0;
    return Math.max(this.#ends.get(conversationId) ?? 0, data ? last : Number.MAX_SAFE_INTEGER);
  }

  /** The service has this one: what the user has written after it stands behind it. */
  settle({ id, conversationId, position }: Message): void {
    this.#ends.set(conversationId, Math.max(this.#ends.get(conversationId) ?? 0, position));
    if (this.#withdrawn.delete(id)) {
      messaging.service.recall({ conversationId, id }).catch(console.error);
    }
    const unsent = this.messages.find(({ message }) => message.id === id);
    if (!unsent) return;
    for (const one of this.messagesTo(conversationId)) if (one.order > unsent.order) one.moveBehind(position);
    this.remove(id);
  }

  /** The user doesn't want it sent. If it has just gone out, it is taken back. */
  withdraw(id: string): void {
    if (this.messages.some(({ message }) => message.id === id)) this.#withdrawn.add(id);
    this.remove(id);
  }

  remove(id: string): void {
    const unsent = this.messages.find(({ message }) => message.id === id);
    if (!unsent) return;
    this.messages = this.messages.filter((one) => one !== unsent);
    void unsent.forget();
  }

  /** What the user's last run of the app didn't send goes out now. */
  async resume(userId: string): Promise<void> {
    const known = new Set(this.messages.map(({ message }) => message.id));
    const kept = (await readKeptMessages(userId)).filter(({ message }) => !known.has(message.id));
    const unsent = kept.map((one) => new UnsentMessage(one));
    // The user has been told when they were written.
    for (const one of unsent) one.wait(!one.isRefused);
    this.add(unsent);
    for (const one of unsent) if (!one.isRefused) this.#deliver(one);
  }

  add(messages: readonly UnsentMessage[]): void {
    this.messages = [...messages, ...this.messages];
  }

  /**
   * To one person or group one message after the other, so that they arrive in the order of writing. Videos and files,
   * which may take minutes, go up in a line of their own: what is said meanwhile overtakes them.
   */
  #deliver(unsent: UnsentMessage, kept = Promise.resolve()): void {
    const { userId, message } = unsent;
    const line = `${userId} ${message.conversationId}`;
    const upload = () => kept.then(() => this.#attempt(unsent, unsent.upload));
    const send = async () => {
      if (!unsent.isRefused) await this.#attempt(unsent, () => messaging.send(unsent.message));
    };
    if (message.content.kind === 'video' || message.content.kind === 'file') {
      this.#queue(`${line} files`, () => upload().then(() => this.#queue(line, send)));
    } else {
      this.#queue(line, () => upload().then(send));
    }
  }

  #queue(line: string, task: () => Promise<void>): void {
    this.#lines.set(line, (this.#lines.get(line) ?? Promise.resolve()).then(task));
  }

  /** Until it succeeds, is refused or isn't wanted any more. */
  async #attempt(unsent: UnsentMessage, action: () => Promise<void>): Promise<void> {
    for (let tries = 1; this.messages.includes(unsent); tries++) {
      // Never in the name of another user.
      await when(() => unsent.isOwn);
      if (await unsent.isSettledElsewhere()) return this.remove(unsent.message.id);
      try {
        return await action();
      } catch (error) {
        // One that alone doesn't get through, however often, would hold up all others.
        if (isRefusal(error, RefusalCode.call) || (tries >= mostTries && messaging.isOnline)) {
          unsent.refuse(true);
          return tellWhoHasLeft(unsent, '发送失败');
        }
        // The service may have stored it all the same: sent again, it is one message, and the answer tells.
        if (tries > 1 && !unsent.isWaiting) {
          unsent.wait(true);
          tellWhoHasLeft(unsent, '还在等待发送');
        }
        await untilRetry(Math.min(firstPause * 2 ** (tries - 1), longestPause));
      }
    }
  }
}

function tellWhoHasLeft({ isOwn, receiver, message }: UnsentMessage, what: string): void {
  const isSeen = appNavigator.currentPage?.arguments.conversationId === message.conversationId;
  if (isOwn && !isSeen) showOutcome(`给${receiver}的消息${what}`);
}

export const outbox = new Outbox();
