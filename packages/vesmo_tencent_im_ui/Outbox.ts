import { makeAutoObservable } from 'mobx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';

/** What the user has written and the service hasn't stored yet. It outlives the page on which it was written. */
class Outbox {
  messages: UnsentMessage[] = [];
  #turn: Promise<unknown> = Promise.resolve();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Those of the signed-in user. */
  messagesTo(conversationId: string): UnsentMessage[] {
    return this.messages.filter(
      ({ userId, message }) => userId === messaging.userId && message.conversationId === conversationId,
    );
  }

  /** In the order of writing. Answers the stored message, or undefined when it wasn't sent: then it stays here. */
  send(unsent: UnsentMessage): Promise<Message | undefined> {
    unsent.hasFailed = false;
    if (!this.messages.includes(unsent)) this.messages.push(unsent);
    const sent = this.#turn.then(() => this.#deliver(unsent));
    this.#turn = sent;
    return sent;
  }

  /** The service has it, whether it has said so or not. */
  remove(id: string): void {
    this.messages = this.messages.filter(({ message }) => message.id !== id);
  }

  async #deliver(unsent: UnsentMessage): Promise<Message | undefined> {
    try {
      if (unsent.userId !== messaging.userId) throw new Error('It would go out in the name of another user.');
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
  readonly userId = messaging.userId;
  hasFailed = false;

  constructor(readonly message: OutgoingMessage) {
    makeAutoObservable(this, { message: false });
  }
}

export const outbox = new Outbox();
