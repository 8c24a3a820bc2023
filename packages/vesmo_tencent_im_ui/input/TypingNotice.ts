import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { ConversationId } from '#kv_tencent_im_sdk/MessagingService.ts';

/** In ms. */
const repeatMs = 5000;

/** Tells the other user that this user is typing. */
export class TypingNotice {
  /**
   * Starts with the current time, so that nothing is sent in the first seconds. The user may close the chat
   * again.
   */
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
      // This message isn't important enough to retry.
    }
  }
}
