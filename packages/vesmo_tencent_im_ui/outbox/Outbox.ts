import { makeAutoObservable, reaction, when } from 'mobx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { showOutcome } from '#kv_component_library/overlays/toast.tsx';
import { failures } from '#kv_component_library/state/failures.ts';
import { untilRetry } from '#kv_component_library/state/untilRetry.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { isRefusal, type OutgoingMessage, RefusalCode } from '#kv_tencent_im_sdk/MessagingService.ts';
import { type MessageFiles, readKeptMessages } from './keptMessages.ts';
import { UnsentMessage } from './UnsentMessage.ts';

/** ms after which a message is sent again for the first time, and at most. */
const [firstPause, longestPause] = [1000, 16_000];

/**
 * What the user has written and the service hasn't stored yet. It outlives the page on which it was written, and the
 * app: it sends until the service has said what becomes of it, and tells the user wherever they are.
 */
export class Outbox {
  messages: UnsentMessage[] = [];
  /** By name, the end of what stands in the line. */
  readonly #lines = new Map<string, Promise<void>>();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Once, before anybody is signed in. */
  start(): void {
    messaging.onMessage(({ id }) => this.remove(id));
    reaction(() => messaging.userId, this.resume);
    reaction(
      () => messaging.isOnline,
      (isOnline) => isOnline && failures.retryLost(),
    );
  }

  /** Those of the signed-in user. */
  messagesTo(conversationId: string): UnsentMessage[] {
    return this.messages.filter(({ isOwn, message }) => isOwn && message.conversationId === conversationId);
  }

  /** It isn't only on its way. */
  hasFailed(id: string): boolean {
    return this.messages.some(
      ({ message, isWaiting, isRefused }) => message.id === id && (isWaiting || isRefused),
    );
  }

  /** In the order of writing. The files go up first, and their addresses into the message's content. */
  send(message: OutgoingMessage, receiver: string, files: MessageFiles = {}): void {
    const order = Math.max(Date.now(), 1 + (this.messages.at(-1)?.order ?? 0));
    const { userId } = messaging;
    const unsent = new UnsentMessage({ userId, receiver, order, isRefused: false, message, files }, true);
    this.messages.push(unsent);
    this.#deliver(unsent, unsent.keep());
  }

  /** One that has been refused takes its turn behind the others, any other is on its way. */
  retry(unsent: UnsentMessage): void {
    unsent.wait(false);
    if (unsent.isRefused) {
      unsent.refuse(false);
      this.#deliver(unsent);
    }
    failures.retry();
  }

  /** It has arrived, or isn't wanted any more. */
  remove(id: string): void {
    const unsent = this.messages.find(({ message }) => message.id === id);
    if (!unsent) return;
    this.messages = this.messages.filter((one) => one !== unsent);
    void unsent.forget();
  }

  /** What the user's last run of the app didn't send goes out now. */
  async resume(userId: string): Promise<void> {
    if (!userId) return;
    const known = new Set(this.messages.map(({ message }) => message.id));
    const kept = (await readKeptMessages(userId)).filter(({ message }) => !known.has(message.id));
    const unsent = kept.map((one) => new UnsentMessage(one));
    // The user has been told when they were written.
    for (const one of unsent) one.wait(true);
    this.add(unsent);
    for (const one of unsent) if (!one.isRefused) this.#deliver(one);
  }

  add(messages: readonly UnsentMessage[]): void {
    this.messages = [...messages, ...this.messages];
  }

  /**
   * To one person or group one message after the other, so that they arrive in the order of writing. Files go up in a
   * line of their own: what is said meanwhile overtakes them.
   */
  #deliver(unsent: UnsentMessage, kept = Promise.resolve()): void {
    const line = `${unsent.userId} ${unsent.message.conversationId}`;
    const send = () => this.#attempt(unsent, () => messaging.send(unsent.message));
    if (unsent.hasFiles) {
      this.#queue(`${line} files`, async () => {
        await kept;
        await this.#attempt(unsent, unsent.upload);
        if (!unsent.isRefused) this.#queue(line, send);
      });
    } else {
      this.#queue(line, () => kept.then(send));
    }
  }

  #queue(line: string, task: () => Promise<void>): void {
    this.#lines.set(line, (this.#lines.get(line) ?? Promise.resolve()).then(task));
  }

  /** Until it succeeds, is refused or isn't wanted any more. */
  async #attempt(unsent: UnsentMessage, action: () => Promise<void>): Promise<void> {
    for (let pause = firstPause; this.messages.includes(unsent); pause = Math.min(2 * pause, longestPause)) {
      // Never in the name of another user.
      await when(() => unsent.isOwn);
      if (await unsent.isSettledElsewhere()) return this.remove(unsent.message.id);
      try {
        return await action();
      } catch (error) {
        if (isRefusal(error, RefusalCode.call)) {
          unsent.refuse(true);
          return tellWhoHasLeft(unsent, '发送失败');
        }
        // The service may have stored it all the same: sent again, it is one message, and the answer tells.
        if (pause > firstPause && !unsent.isWaiting) {
          unsent.wait(true);
          tellWhoHasLeft(unsent, '还在等待发送');
        }
        await untilRetry(pause);
      }
    }
  }
}

function tellWhoHasLeft({ isOwn, receiver, message }: UnsentMessage, what: string): void {
  const isSeen = appNavigator.currentPage?.arguments.conversationId === message.conversationId;
  if (isOwn && !isSeen) showOutcome(`给${receiver}的消息${what}`);
}

export const outbox = new Outbox();
