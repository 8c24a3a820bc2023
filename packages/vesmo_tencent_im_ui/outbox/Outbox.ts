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
import { StorageError } from '#native/StorageError.ts';
import { clearSources } from './ownFiles.ts';
import { PendingRecalls } from './PendingRecalls.ts';
import { showMessageResult } from './showMessageResult.ts';
import { readStoredMessages, unknownPosition } from './storedMessages.ts';
import { UnsentMessage } from './UnsentMessage.ts';

/** ms before the first retry; doubles with each further one. */
const firstDelayMs = 1000;
const maxDelayMs = { message: 16_000, file: 60_000 };
/** Each retry uploads the whole file again, and the files behind it wait. */
const maxFileErrors = 8;

/**
 * Messages that the service hasn't stored yet. They are kept when the chat or the app closes. The outbox
 * retries until the service has accepted or refused a message, and tells the user on any page.
 */
export class Outbox {
  /** In the order in which they were written. */
  messages: UnsentMessage[] = [];
  readonly #recalls = new PendingRecalls();
  readonly #busyQueues = new Set<string>();
  /** The running deliveries. They continue when a message moves to another queue. */
  readonly #deliveries = new Map<UnsentMessage, Promise<void>>();
  /** The latest known position in each of the user's conversations. */
  readonly #lastPositions = new Map<string, number>();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Must be called once, before the user signs in. */
  start(): void {
    messaging.onMessage(this.markStored);
    reaction(
      () => messaging.userId,
      (userId) => {
        clearSources();
        this.#lastPositions.clear();
        if (userId) void this.resume(userId);
      },
    );
    reaction(
      () => messaging.isOnline,
      (isOnline) => isOnline && failures.retryNetworkErrors(),
    );
  }

  /** Returns the unsent messages of the signed-in user in this conversation. */
  messagesTo(conversationId: string): UnsentMessage[] {
    return this.messages.filter(({ isOwn, message }) => isOwn && message.conversationId === conversationId);
  }

  /** Whether this message, or an earlier one in its queue, is waiting for a retry. */
  isHeldUp({ queue, order }: UnsentMessage): boolean {
    return this.messages.some((one) => one.state === 'waiting' && one.queue === queue && one.order <= order);
  }

  isRefused(id: string): boolean {
    return this.messages.some(({ message, state }) => state === 'refused' && message.id === id);
  }

  /** Sends a message. If there is a file, it is uploaded first, and its URL is added to the message. */
  send(message: OutgoingMessage, receiver: string, file?: File): void {
    const { userId } = messaging;
    const order = Math.max(Date.now(), 1 + (this.messages.at(-1)?.order ?? 0));
    const after = this.endOf(message.conversationId);
    const unsent = new UnsentMessage({ userId, receiver, order, after, message, file }, true);
    this.messages.push(unsent);
    void this.#processQueue(unsent.queue);
    if (this.isHeldUp(unsent)) void notifyWaiting(unsent);
  }

  /** Retries at once. Called when the user taps the message. */
  retry(unsent: UnsentMessage): void {
    unsent.change({ state: 'sending' });
    for (const one of this.messages) {
      if (one.state === 'waiting' && one.queue === unsent.queue) one.state = 'sending';
    }
    void this.#processQueue(unsent.queue);
    failures.retry();
  }

  /** Removes a message that the service has stored. Messages that the user wrote afterwards are shown after it. */
  markStored(stored: Message): void {
    const { id, conversationId, position } = stored;
    const last = Math.max(this.#lastPositions.get(conversationId) ?? 0, position);
    this.#lastPositions.set(conversationId, last);
    const unsent = this.messages.find(({ message }) => message.id === id);
    const written = unsent ?? this.#recalls.receive(stored);
    if (!written) return;
    for (const one of this.messagesTo(conversationId)) {
      const after = one.after === unknownPosition ? last : Math.max(one.after, position);
      if (one.order > written.order && one.after !== after) one.change({ after });
    }
    if (unsent) this.#remove(unsent);
  }

  /** Deletes unsent messages. Messages that may have been sent nevertheless are recalled. */
  cancel(messages: readonly OutgoingMessage[]): void {
    const ids = new Set(messages.map(({ id }) => id));
    for (const unsent of this.messages.filter(({ message }) => ids.has(message.id))) {
      if (unsent.mayHaveArrived) {
        this.messages = this.messages.filter((one) => one !== unsent);
        // Ended only after the recall, because its queue still waits for the response of the service.
        void this.#recalls.begin(unsent.entry).then(() => unsent.end());
      } else {
        this.#remove(unsent);
      }
    }
    // Messages that were waiting behind them can be sent now.
    failures.retryNetworkErrors();
  }

  #remove(unsent: UnsentMessage): void {
    this.#drop(unsent);
    void unsent.removeEntry();
  }

  #drop(unsent: UnsentMessage): void {
    this.messages = this.messages.filter((one) => one !== unsent);
    unsent.end();
  }

  /** Sends the messages that were left when the app was closed. */
  async resume(userId: string): Promise<void> {
    const entries = await readStoredMessages(userId, ({ receiver }) =>
      showResultToast(`给${receiver}的文件没有发出，请重新发送`),
    );
    const known = new Set(this.messages.map(({ message }) => message.id));
    const unsent = entries
      .filter(({ isWithdrawn, message }) => !isWithdrawn && !known.has(message.id))
      .map((one) => new UnsentMessage(one, false));
    this.messages = [...unsent, ...this.messages];
    for (const { queue } of unsent) void this.#processQueue(queue);
    for (const one of entries.filter(({ isWithdrawn }) => isWithdrawn)) this.#recalls.resume(one);
  }

  /**
   * Returns the position after which a new message is shown. Until the conversations are loaded, this is
   * `unknownPosition`, and the message is placed by its time.
   */
  endOf(conversationId: string): number {
    const { data } = messaging.list;
    const last = data?.find(({ id }) => id === conversationId)?.lastMessage?.position ?? 0;
    return Math.max(this.#lastPositions.get(conversationId) ?? 0, data ? last : unknownPosition);
  }

  /** Delivers the messages of a queue one after the other, skipping refused ones. */
  async #processQueue(queue: string): Promise<void> {
    if (this.#busyQueues.has(queue)) return;
    this.#busyQueues.add(queue);
    const findNext = () => this.messages.find((one) => one.queue === queue && one.state !== 'refused');
    for (let next = findNext(); next; next = findNext()) await this.#deliverInQueue(next, queue);
    this.#busyQueues.delete(queue);
  }

  /** Waits for the delivery, or until the message leaves the queue because its upload is slow. */
  async #deliverInQueue(unsent: UnsentMessage, queue: string): Promise<void> {
    const delivery = this.#deliveries.get(unsent) ?? this.#startDelivery(unsent);
    await Promise.race([delivery, when(() => unsent.queue !== queue)]);
    const hasMoved = unsent.queue !== queue;
    if (!hasMoved) return;

    // The upload of this message is slow. Move the uploads behind it to the same queue, so that they stay in order.
    for (const one of this.messages) if (one.queue === queue && one.upload) one.upload.isSlow = true;
    void this.#processQueue(unsent.queue);
  }

  #startDelivery(unsent: UnsentMessage): Promise<void> {
    const delivery = this.#deliver(unsent).finally(() => {
      this.#deliveries.delete(unsent);
      // Messages may have moved to an idle queue meanwhile: this one after its upload, others because they are slow.
      for (const { queue } of this.messages) void this.#processQueue(queue);
    });
    this.#deliveries.set(unsent, delivery);
    return delivery;
  }

  /** Retries until the file is uploaded, or the message is sent, refused or removed. */
  async #deliver(unsent: UnsentMessage): Promise<void> {
    const { signal } = unsent;
    const aborted = new Promise<'aborted'>((resolve) =>
      signal.addEventListener('abort', () => resolve('aborted')),
    );
    const isRemoved = () => !this.messages.includes(unsent);
    let fileErrors = 0;
    for (let delayMs = firstDelayMs; !isRemoved(); delayMs *= 2) {
      // Another user may have logged in: the message must not be sent in their name.
      await Promise.race([aborted, when(() => unsent.isOwn)]);
      if (await unsent.isRemovedElsewhere()) return this.#drop(unsent);
      if (isRemoved()) return;

      try {
        const outcome = await Promise.race([aborted, unsent.uploadOrSend()]);
        if (outcome === 'sent' && !isRemoved()) this.#remove(unsent);
        return;
      } catch (error) {
        if (isRemoved()) return;
        if (unsent.upload) unsent.upload.isSlow = true;
        if (isMessagingError(error, MessagingErrorCode.trouble)) fileErrors++;
        if (isPermanent(error) || fileErrors === maxFileErrors) return markRefused(unsent, error);
      }

      // Sending again is safe: the service recognises a message that it has already stored.
      const isFirstRetry = delayMs === firstDelayMs;
      if (!isFirstRetry) {
        unsent.state = 'waiting';
        void notifyWaiting(unsent);
      }
      await waitForRetry(Math.min(delayMs, maxDelayMs[unsent.upload ? 'file' : 'message']), signal);
    }
  }
}

/** After a `StorageError`, the user has to act first: free space, allow the access or choose another file. */
const isPermanent = (error: unknown): boolean =>
  error instanceof StorageError || isMessagingError(error, MessagingErrorCode.call);

function markRefused(unsent: UnsentMessage, error: unknown): void {
  unsent.change({ state: 'refused', mayHaveArrived: false });
  const reason = error instanceof StorageError ? `，${error.message}` : '';
  if (unsent.isOwn) showMessageResult(`给${unsent.receiver}的消息发送失败${reason}`);
}

/** Tells the user once that a message is waiting. In its open chat, only if a restart would lose the message. */
async function notifyWaiting(unsent: UnsentMessage): Promise<void> {
  const lacksRoom = await unsent.lacksRoom();
  const { isOwn, isNotified, receiver, message, signal } = unsent;
  if (!isOwn || isNotified || signal.aborted) return;

  const pageArguments: { conversationId?: string } = appNavigator.currentPage?.arguments ?? {};
  const isChatOpen = pageArguments.conversationId === message.conversationId;
  if (isChatOpen && !lacksRoom) return;

  unsent.isNotified = true;
  showMessageResult(
    lacksRoom ? `手机存储空间不足，给${receiver}的消息发出前请勿关闭应用` : `给${receiver}的消息还在等待发送`,
  );
}

export const outbox = new Outbox();
