import { makeAutoObservable, when } from 'mobx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { showOutcome } from '#kv_component_library/overlays/toast.tsx';
import { failures } from '#kv_component_library/state/failures.ts';
import { untilRetry } from '#kv_component_library/state/untilRetry.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { isRefusal, type OutgoingMessage, RefusalCode } from '#kv_tencent_im_sdk/MessagingService.ts';

/** ms after which a message is sent again for the first time, and at most. */
const [firstPause, longestPause] = [1000, 16_000];

/**
 * What the user has written and the service hasn't stored yet. It outlives the page on which it was written, sends
 * until the service has said what becomes of it, and tells the user wherever they are.
 */
class Outbox {
  messages: UnsentMessage[] = [];
  /** By user and conversation, the last one on its way: a slow one holds up no others. */
  readonly #last = new Map<string, Promise<void>>();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
    messaging.onMessage(this.remove);
  }

  /** Those of the signed-in user. */
  messagesTo(conversationId: string): UnsentMessage[] {
    return this.messages.filter(({ isOwn, message }) => isOwn && message.conversationId === conversationId);
  }

  /** In the order of writing. */
  send(message: OutgoingMessage, receiver: string): void {
    const unsent = new UnsentMessage(message, receiver);
    this.messages.push(unsent);
    const line = `${messaging.userId} ${message.conversationId}`;
    const before = this.#last.get(line) ?? Promise.resolve();
    this.#last.set(
      line,
      before.then(() => this.#deliver(unsent)),
    );
  }

  remove({ id }: { id: string }): void {
    this.messages = this.messages.filter(({ message }) => message.id !== id);
  }

  async #deliver(unsent: UnsentMessage): Promise<void> {
    let pause = firstPause;
    while (this.messages.includes(unsent)) {
      // Never in the name of another user.
      await when(() => unsent.isOwn);
      try {
        return await messaging.send(unsent.message);
      } catch (error) {
        if (isRefusal(error, RefusalCode.call)) return unsent.become('refused');
        // The service may have stored it all the same: sent again, it is one message, and the answer tells.
        if (pause > firstPause) unsent.become('waiting');
        await untilRetry(pause);
        pause = Math.min(2 * pause, longestPause);
      }
    }
  }
}

export class UnsentMessage {
  readonly #userId = messaging.userId;
  /** `waiting`: the service can't be reached. `refused`: it doesn't take the message, and never will. */
  state: 'sending' | 'waiting' | 'refused' = 'sending';

  constructor(
    readonly message: OutgoingMessage,
    /** The name of the person or group. */
    readonly receiver: string,
  ) {
    makeAutoObservable(this, { message: false }, { autoBind: true });
  }

  /** The user who wrote it is still signed in. */
  get isOwn(): boolean {
    return this.#userId === messaging.userId;
  }

  retry(): void {
    this.state = 'sending';
    failures.retry();
  }

  /** Who has left the chat is told, once. */
  become(state: 'waiting' | 'refused'): void {
    if (state === this.state) return;
    this.state = state;
    const isSeen = appNavigator.currentPage?.arguments.conversationId === this.message.conversationId;
    if (!this.isOwn || isSeen) return;
    showOutcome(`给${this.receiver}的消息${state === 'refused' ? '发送失败' : '还在等待发送'}`);
  }
}

export const outbox = new Outbox();
