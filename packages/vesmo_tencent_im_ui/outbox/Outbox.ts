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
import { forgetMessage, type KeptMessage, readKeptMessages, unknownPlace } from './keptMessages.ts';
import { forgetSources } from './ownFiles.ts';
import { UnsentMessage } from './UnsentMessage.ts';

/** ms after which a message is sent again for the first time, and at most. */
const firstPause = 1000;
const longestPause = { message: 16_000, file: 60_000 };
/** ms for which the same words needn't be said twice. */
const pauseOfWords = 60_000;

/**
 * What the user has written and the service hasn't stored yet. It outlives the page on which it was written, and the
 * app: it sends until the service has said what becomes of it, and tells the user wherever they are.
 */
export class Outbox {
  /** In the order of writing. */
  messages: UnsentMessage[] = [];
  /** In which something is on its way. */
  readonly #busyLines = new Set<string>();
  /** The last place that was heard of in each of the user's conversations. */
  readonly #ends = new Map<string, number>();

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
        this.#ends.clear();
        if (userId) void this.resume(userId);
      },
    );
    reaction(
      () => messaging.isOnline,
      (isOnline) => isOnline && failures.retryLost(),
    );
  }

  /** Those of the signed-in user that they still want. */
  messagesTo(conversationId: string): UnsentMessage[] {
    return this.messages.filter(
      ({ isOwn, isWithdrawn, message }) => isOwn && !isWithdrawn && message.conversationId === conversationId,
    );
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
    const state = { isRefused: false, isWithdrawn: false };
    const unsent = new UnsentMessage({ userId, receiver, order, after, ...state, message, file }, true);
    this.messages.push(unsent);
    void unsent.keep();
    void this.#work(unsent.line);
    if (this.isHeldUp(unsent)) tellThatItWaits(unsent);
  }

  /** The user doesn't want to wait. */
  retry(unsent: UnsentMessage): void {
    if (unsent.isRefused) unsent.refuse(false);
    for (const one of this.messages) if (one.line === unsent.line) one.wait(false);
    void this.#work(unsent.line);
    failures.retry();
  }

  /** The service has this one: what the user has written after it stands behind it. */
  settle({ id, conversationId, position, isRecalled }: Message): void {
    this.#ends.set(conversationId, Math.max(this.#ends.get(conversationId) ?? 0, position));
    const unsent = this.messages.find(({ message }) => message.id === id);
    if (!unsent) return;
    if (unsent.isWithdrawn && !isRecalled) {
      unsent.arrive();
      void this.#work(unsent.line);
      return;
    }
    for (const one of this.messagesTo(conversationId)) {
      if (one.order > unsent.order) one.moveTo(Math.max(one.after, position));
    }
    this.#remove(unsent);
  }

  /** The user doesn't want them sent. One that has gone out all the same is taken back. */
  withdraw(messages: readonly OutgoingMessage[]): void {
    const ids = new Set(messages.map(({ id }) => id));
    for (const unsent of this.messages.filter(({ message }) => ids.has(message.id))) {
      if (unsent.withdraw()) void this.#work(unsent.line);
      else this.#remove(unsent);
    }
    // Whatever waited behind them needn't any more.
    failures.retryLost();
  }

  #remove(unsent: UnsentMessage): void {
    this.#drop(unsent);
    void unsent.forget();
  }

  #drop(unsent: UnsentMessage): void {
    this.messages = this.messages.filter((one) => one !== unsent);
    unsent.end();
  }

  /** What the user's last run of the app didn't send goes out now. */
  async resume(userId: string): Promise<void> {
    const kept = await readKeptMessages(userId, ({ receiver }) =>
      showOutcome(`给${receiver}的文件没有发出，请重新发送`),
    );
    // What hasn't arrived after a day won't.
    const isOver = ({ isWithdrawn, order }: KeptMessage) => isWithdrawn && Date.now() - order > 86_400_000;
    for (const one of kept.filter(isOver)) void forgetMessage(one);
    const known = new Set(this.messages.map(({ message }) => message.id));
    const unsent = kept
      .filter((one) => !known.has(one.message.id) && !isOver(one))
      // What couldn't be taken back may have arrived since.
      .map((one) => new UnsentMessage({ ...one, isRefused: one.isRefused && !one.isWithdrawn }, false));
    this.add(unsent);
    for (const { line } of unsent) void this.#work(line);
  }

  add(messages: readonly UnsentMessage[]): void {
    this.messages = [...messages, ...this.messages];
  }

  /** Behind which place the next message stands; its time tells that while nothing is known of the conversation. */
  #endOf(conversationId: string): number {
    const { data } = messaging.list;
    const last = data?.find(({ id }) => id === conversationId)?.lastMessage?.position ?? 0;
    return Math.max(this.#ends.get(conversationId) ?? 0, data ? last : unknownPlace);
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
    const isOver = new Promise<boolean>((resolve) => signal.addEventListener('abort', () => resolve(false)));
    for (let pause = firstPause; !signal.aborted && unsent.line === line; pause *= 2) {
      // Never in the name of another user.
      await Promise.race([isOver, when(() => unsent.isOwn)]);
      if (await unsent.isSettledElsewhere()) return this.#drop(unsent);
      try {
        if (await Promise.race([isOver, unsent.advance()])) return this.#remove(unsent);
        unsent.wait(false);
        // Once its file is up, it may stand in another line.
        if (unsent.line !== line) void this.#work(unsent.line);
        return;
      } catch (error) {
        if (isRefusal(error, RefusalCode.call)) return this.#endRefused(unsent);
        // The service may have stored it all the same: sent again, it is one message, and the answer tells.
        if (pause > firstPause) {
          unsent.wait(true);
          tellThatItWaits(unsent);
        }
        await untilRetry(Math.min(pause, longestPause[unsent.file ? 'file' : 'message']), signal);
      }
    }
  }

  #endRefused(unsent: UnsentMessage): void {
    const { isWithdrawn, hasArrived, isOwn, receiver } = unsent;
    if (isWithdrawn && hasArrived) this.#remove(unsent);
    // What the service doesn't know can't be taken back; it may still be on its way there.
    else unsent.refuse(true);
    if (!isOwn || (isWithdrawn && !hasArrived)) return;
    tell(isWithdrawn ? `给${receiver}的消息已发出，无法撤回` : `给${receiver}的消息发送失败`);
  }
}

/** Once, and only who doesn't see it themselves. */
function tellThatItWaits(unsent: UnsentMessage): void {
  const { isOwn, isWithdrawn, receiver, message } = unsent;
  const isSeen = appNavigator.currentPage?.arguments.conversationId === message.conversationId;
  if (isOwn && !isWithdrawn && !isSeen && unsent.tell()) tell(`给${receiver}的消息还在等待发送`);
}

let last = { text: '', time: 0 };

/** Thirty forwarded messages are one thing to the user. */
function tell(text: string): void {
  if (text !== last.text || Date.now() - last.time > pauseOfWords) showOutcome(text);
  last = { text, time: Date.now() };
}

export const outbox = new Outbox();
