import { makeAutoObservable } from 'mobx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';

/** What the user has written and the service hasn't stored yet. It outlives the page on which it was written. */
class Outbox {
  messages: UnsentMessage[] = [];
  /** By conversation, the last one on its way: a slow one holds up no others. */
  readonly #last = new Map<string, Promise<unknown>>();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Those of the signed-in user. */
  messagesTo(conversationId: string): UnsentMessage[] {
    return this.messages.filter(({ isOwn, message }) => isOwn && message.conversationId === conversationId);
  }

  /** In the order of writing. Answers the stored message, or undefined when it wasn't sent: then it stays here. */
  send(unsent: UnsentMessage): Promise<Message | undefined> {
    unsent.hasFailed = false;
    if (!this.messages.includes(unsent)) this.messages.push(unsent);
    const { conversationId } = unsent.message;
    const sent = Promise.resolve(this.#last.get(conversationId)).then(() => this.#deliver(unsent));
    this.#last.set(conversationId, sent);
    return sent;
  }

  /** The service has it, whether it has said so or not. */
  remove(id: string): void {
    this.messages = this.messages.filter(({ message }) => message.id !== id);
  }

  async #deliver(unsent: UnsentMessage): Promise<Message | undefined> {
    try {
      if (!unsent.isOwn) throw new Error('It would go out in the name of another user.');
      const stored = await messaging.service.send(unsent.message);
      this.remove(stored.id);
      return stored;
    } catch {
      unsent.hasFailed = true;
    }
  }
}

/** Tried again, it is the same message: its id says so to the service. */
export class UnsentMessage {
  readonly #userId = messaging.userId;
  hasFailed = false;

  constructor(readonly message: OutgoingMessage) {
    makeAutoObservable(this, { message: false });
  }

  /** The user who wrote it is still signed in. */
  get isOwn(): boolean {
    return this.#userId === messaging.userId;
  }
}

export const outbox = new Outbox();
