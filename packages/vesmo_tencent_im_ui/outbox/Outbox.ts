import { makeAutoObservable, reaction, when } from 'mobx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { failures } from '#kv_component_library/state/failures.ts';
import { waitForRetry } from '#kv_component_library/state/waitForRetry.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import {
  isMessagingError,
  type Message,
  MessagingErrorCode,
  type OutgoingMessage,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { StorageFull } from '#native/StorageFull.ts';
import { readKeptMessages, unknownPlace } from './keptMessages.ts';
import { forgetSources } from './ownFiles.ts';
import { PendingRecalls } from './PendingRecalls.ts';
import { showMessageResult } from './showMessageResult.ts';
import { UnsentMessage } from './UnsentMessage.ts';

/** ms after which a message is sent again for the first time, and at most. */
const firstPause = 1000;
const longestPause = { message: 16_000, file: 60_000 };
/** So often the other side may have trouble with a file: more would cost the user's data, and hold up further ones. */
const mostTroubles = 8;

/**
 * What the user has written and the service hasn't stored yet. It outlives the page on which it was written, and the
 * app: it sends until the service has said what becomes of it, and tells the user wherever they are.
 */
export class Outbox {
  /** In the order of writing. */
  messages: UnsentMessage[] = [];
  readonly #takeBacks = new PendingRecalls();
  /** In which something is on its way. */
  readonly #busyLines = new Set<string>();
  /** What is being done for a message, in whichever line it stands by now. */
  readonly #steps = new Map<UnsentMessage, Promise<void>>();
  /** The last place that was heard of in each of the user's conversations. */
  readonly #ends = new Map<string, number>();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Once, before anybody is signed in. */
  start(): void {
    messaging.onMessage(this.markStored);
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
      (isOnline) => isOnline && failures.retryNetworkErrors(),
    );
  }

  /** Those of the signed-in user. */
  messagesTo(conversationId: string): UnsentMessage[] {
    return this.messages.filter(({ isOwn, message }) => isOwn && message.conversationId === conversationId);
  }

  /** It was tried in vain, or something before it was. */
  isHeldUp({ line, order }: UnsentMessage): boolean {
    return this.messages.some((one) => one.state === 'waiting' && one.line === line && one.order <= order);
  }

  isRefused(id: string): boolean {
    return this.messages.some(({ message, state }) => state === 'refused' && message.id === id);
  }

  /** With a file, the message's content tells where that lies as soon as it is up. */
  send(message: OutgoingMessage, receiver: string, file?: File): void {
    const { userId } = messaging;
    const order = Math.max(Date.now(), 1 + (this.messages.at(-1)?.order ?? 0));
    const after = this.#endOf(message.conversationId);
    const unsent = new UnsentMessage({ userId, receiver, order, after, message, file }, true);
    this.messages.push(unsent);
    void this.#work(unsent.line);
    if (this.isHeldUp(unsent)) void tellThatItWaits(unsent);
  }

  /** The user doesn't want to wait. */
  retry(unsent: UnsentMessage): void {
    unsent.change({ state: 'sending' });
    for (const one of this.messages) {
      if (one.state === 'waiting' && one.line === unsent.line) one.state = 'sending';
    }
    void this.#work(unsent.line);
    failures.retry();
  }

  /** The service has this one: what the user has written after it stands behind it. */
  markStored(stored: Message): void {
    const { id, conversationId, position } = stored;
    this.#ends.set(conversationId, Math.max(this.#ends.get(conversationId) ?? 0, position));
    const unsent = this.messages.find(({ message }) => message.id === id);
    const written = unsent ?? this.#takeBacks.hear(stored);
    if (!written) return;
    for (const one of this.messagesTo(conversationId)) {
      if (one.order > written.order && one.after < position) one.change({ after: position });
    }
    if (unsent) this.#remove(unsent);
  }

  /** The user doesn't want them sent. One that may have gone out all the same is taken back. */
  cancel(messages: readonly OutgoingMessage[]): void {
    const ids = new Set(messages.map(({ id }) => id));
    for (const unsent of this.messages.filter(({ message }) => ids.has(message.id))) {
      if (unsent.mayHaveArrived) {
        this.messages = this.messages.filter((one) => one !== unsent);
        // Until it is taken back, its line still waits for the service's answer.
        void this.#takeBacks.begin(unsent.kept).then(() => unsent.end());
      } else {
        this.#remove(unsent);
      }
    }
    // Whatever waited behind them needn't any more.
    failures.retryNetworkErrors();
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
      showResultToast(`给${receiver}的文件没有发出，请重新发送`),
    );
    const known = new Set(this.messages.map(({ message }) => message.id));
    const unsent = kept
      .filter(({ isWithdrawn, message }) => !isWithdrawn && !known.has(message.id))
      .map((one) => new UnsentMessage(one, false));
    this.messages = [...unsent, ...this.messages];
    for (const { line } of unsent) void this.#work(line);
    for (const one of kept.filter(({ isWithdrawn }) => isWithdrawn)) this.#takeBacks.resume(one);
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
    const first = () => this.messages.find((one) => one.line === line && one.state !== 'refused');
    for (let next = first(); next; next = first()) await this.#advance(next, line);
    this.#busyLines.delete(line);
  }

  /** It leaves the line when its file takes long, and joins it again once that is up. */
  async #advance(unsent: UnsentMessage, line: string): Promise<void> {
    const step = this.#steps.get(unsent) ?? this.#begin(unsent);
    await Promise.race([step, when(() => unsent.line !== line)]);
    if (unsent.line === line) return;
    // Photos behind it go along, in their order: what was said after them waits for none.
    for (const one of this.messages) if (one.line === line && one.upload) one.upload.isSlow = true;
    void this.#work(unsent.line);
  }

  #begin(unsent: UnsentMessage): Promise<void> {
    const step = this.#deliver(unsent).finally(() => {
      this.#steps.delete(unsent);
      // The line that it has left may wait for something else.
      void this.#work(unsent.line);
    });
    this.#steps.set(unsent, step);
    return step;
  }

  /** Until a step is done or refused, or the message isn't here any more: settled, or deleted by the user. */
  async #deliver(unsent: UnsentMessage): Promise<void> {
    const { signal } = unsent;
    const isOver = new Promise<boolean>((resolve) => signal.addEventListener('abort', () => resolve(false)));
    const isHere = () => this.messages.includes(unsent);
    let troubles = 0;
    for (let pause = firstPause; isHere(); pause *= 2) {
      // Never in the name of another user.
      await Promise.race([isOver, when(() => unsent.isOwn)]);
      if (await unsent.isSettledElsewhere()) return this.#drop(unsent);
      // The user may have deleted it while the phone still wrote it down.
      if (!isHere()) return;
      try {
        const isSent = await Promise.race([isOver, unsent.advance()]);
        if (isSent && isHere()) this.#remove(unsent);
        return;
      } catch (error) {
        if (!isHere()) return;
        if (unsent.upload) unsent.upload.isSlow = true;
        if (isMessagingError(error, MessagingErrorCode.trouble)) troubles++;
        const isFull = error instanceof StorageFull;
        // On a full phone each try would write until nothing else can.
        if (isFull || isMessagingError(error, MessagingErrorCode.call) || troubles === mostTroubles) {
          unsent.change({ state: 'refused', mayHaveArrived: false });
          if (unsent.isOwn)
            showMessageResult(`给${unsent.receiver}的消息发送失败${isFull ? `，${error.message}` : ''}`);
          return;
        }
        // The service may have stored it all the same: sent again, it is one message, and the answer tells.
        if (pause > firstPause) {
          unsent.state = 'waiting';
          void tellThatItWaits(unsent);
        }
        await waitForRetry(Math.min(pause, longestPause[unsent.upload ? 'file' : 'message']), signal);
      }
    }
  }
}

/** Once, and only who doesn't see it themselves; nobody sees that a restart would lose it. */
async function tellThatItWaits(unsent: UnsentMessage): Promise<void> {
  const lacksRoom = await unsent.lacksRoom();
  const { isOwn, isTold, receiver, message, signal } = unsent;
  const inSight: { conversationId?: string } = appNavigator.currentPage?.arguments ?? {};
  const isSeen = inSight.conversationId === message.conversationId;
  if (!isOwn || isTold || signal.aborted || (isSeen && !lacksRoom)) return;
  unsent.isTold = true;
  showMessageResult(
    lacksRoom ? `手机存储空间不足，给${receiver}的消息发出前请勿关闭应用` : `给${receiver}的消息还在等待发送`,
  );
}

export const outbox = new Outbox();
