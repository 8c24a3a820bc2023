import { observable, when } from 'mobx';
import { waitForRetry } from '#kv_component_library/state/waitForRetry.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { isMessagingError, type Message, MessagingErrorCode } from '#kv_tencent_im_sdk/MessagingService.ts';
import { forgetMessage, type KeptMessage, updateMessage } from './keptMessages.ts';
import { showMessageResult } from './showMessageResult.ts';

/** ms after which what hasn't arrived won't. */
const longestWay = 86_400_000;

/** Messages that the user deleted when they might have gone out: each is taken back as soon as the service has it. */
export class PendingRecalls {
  /** By their ids; with what the service tells of one, once it has arrived there. */
  readonly #messages = observable.map<string, KeptMessage & { stored?: Message }>([], { deep: false });

  /** A restart doesn't end it. */
  async begin(written: KeptMessage): Promise<void> {
    const kept = { ...written, isWithdrawn: true };
    const { id } = kept.message;
    this.#messages.set(id, kept);
    await updateMessage(kept).catch(console.error);
    await this.#takeBack(kept);
    this.#messages.delete(id);
    await forgetMessage(kept);
  }

  resume(kept: KeptMessage): void {
    if (Date.now() - kept.order > longestWay) void forgetMessage(kept);
    else if (!this.#messages.has(kept.message.id)) void this.begin(kept);
  }

  /** Answers what was written, if it is one of these. */
  hear(stored: Message): KeptMessage | undefined {
    const kept = this.#messages.get(stored.id);
    if (kept) this.#messages.set(stored.id, { ...kept, stored });
    return kept;
  }

  async #takeBack({ userId, receiver, message }: KeptMessage): Promise<void> {
    const { conversationId, id } = message;
    const stored = () => this.#messages.get(id)?.stored;
    for (let pause = 1000; !stored()?.isRecalled; pause = Math.min(2 * pause, 16_000)) {
      // Never in the name of another user.
      await when(() => userId === messaging.userId);
      const hadArrived = !!stored();
      try {
        return await messaging.service.recall({ conversationId, id });
      } catch (error) {
        if (!isMessagingError(error, MessagingErrorCode.call)) {
          await waitForRetry(pause);
        } else if (hadArrived) {
          if (userId === messaging.userId) showMessageResult(`给${receiver}的消息已发出，无法撤回`);
          return;
        } else {
          // What the service doesn't know can't be taken back; it may still be on its way there.
          await when(() => !!stored());
        }
      }
    }
  }
}
