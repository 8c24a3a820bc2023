import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { ConversationId } from '#kv_tencent_im_sdk/MessagingService.ts';

/** ms */
const pause = 5000;

/** Lets the other one know that the user is writing. */
export class TypingNotice {
  /** Who has just come in may not mean to stay. */
  #last = performance.now();
  #isTyping = false;

  constructor(readonly conversationId: ConversationId) {}

  begin(): void {
    if (performance.now() - this.#last < pause) return;
    this.#last = performance.now();
    void this.#tell(true);
  }

  end(): void {
    if (this.#isTyping) void this.#tell(false);
  }

  async #tell(isTyping: boolean): Promise<void> {
    this.#isTyping = isTyping;
    const { conversationId } = this;
    try {
      await messaging.service.tellTyping({ conversationId, isTyping });
    } catch {
      // Nobody misses it.
    }
  }
}
