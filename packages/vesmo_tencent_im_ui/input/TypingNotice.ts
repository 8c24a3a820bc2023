import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { ConversationId } from '#kv_tencent_im_sdk/MessagingService.ts';

/** ms */
const repeatMs = 5000;

/** Lets the other one know that the user is writing. */
export class TypingNotice {
  /** Who has just come in may not mean to stay. */
  #last = performance.now();
  #isTyping = false;

  constructor(readonly conversationId: ConversationId) {}

  begin(): void {
    if (performance.now() - this.#last < repeatMs) return;
    this.#last = performance.now();
    void this.#send(true);
  }

  end(): void {
    if (this.#isTyping) void this.#send(false);
  }

  async #send(isTyping: boolean): Promise<void> {
    this.#isTyping = isTyping;
    const { conversationId } = this;
    try {
      await messaging.service.tellTyping({ conversationId, isTyping });
    } catch {
      // Nobody misses it.
    }
  }
}
