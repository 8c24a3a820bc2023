import { observable, when } from 'mobx';
import { waitForRetry } from '#kv_component_library/state/waitForRetry.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { isMessagingError, type Message, MessagingErrorCode } from '#kv_tencent_im_sdk/MessagingService.ts';
import { showMessageResult } from './showMessageResult.ts';
import { removeMessage, type StoredMessage, updateMessage } from './storedMessages.ts';

/** If the service hasn't stored a message after this time, in ms, it won't arrive any more. */
const maxDeliveryTime = 86_400_000;

/** Messages that the user deleted while they were being sent. Each is recalled as soon as the service has stored it. */
export class PendingRecalls {
  /** Keyed by the message id. `stored` is the service's version of the message, once it has arrived. */
  readonly #messages = observable.map<string, StoredMessage & { stored?: Message }>([], { deep: false });

  /** Recalls a message. Continues after a restart of the app. */
  async begin(written: StoredMessage): Promise<void> {
    const entry = { ...written, isWithdrawn: true };
    const { id } = entry.message;
    this.#messages.set(id, entry);
    await updateMessage(entry).catch(console.error);
    await this.#recall(entry);
    this.#messages.delete(id);
    await removeMessage(entry);
  }

  resume(entry: StoredMessage): void {
    if (Date.now() - entry.order > maxDeliveryTime) void removeMessage(entry);
    else if (!this.#messages.has(entry.message.id)) void this.begin(entry);
  }

  /** Returns the local version of the message if it is being recalled. */
  receive(stored: Message): StoredMessage | undefined {
    const entry = this.#messages.get(stored.id);
    if (entry) this.#messages.set(stored.id, { ...entry, stored });
    return entry;
  }

  /** Retries until the message is recalled, or the service refuses to recall a stored message. */
  async #recall({ userId, receiver, message }: StoredMessage): Promise<void> {
    const { conversationId, id } = message;
    const stored = () => this.#messages.get(id)?.stored;
    for (let delayMs = 1000; !stored()?.isRecalled; delayMs = Math.min(2 * delayMs, 16_000)) {
      // Another user may have logged in: the recall must not be sent in their name.
      await when(() => userId === messaging.userId);
      const wasStored = !!stored();
      const outcome = await tryRecall(conversationId, id);
      if (outcome === 'recalled') return;

      if (outcome === 'failed') {
        await waitForRetry(delayMs);
      } else if (wasStored) {
        if (userId === messaging.userId) showMessageResult(`给${receiver}的消息已发出，无法撤回`);
        return;
      } else {
        // Refused only because the service doesn't know the message yet.
        await when(() => !!stored());
      }
    }
  }
}

async function tryRecall(conversationId: string, id: string): Promise<'recalled' | 'refused' | 'failed'> {
  try {
    await messaging.service.recall({ conversationId, id });
    return 'recalled';
  } catch (error) {
    return isMessagingError(error, MessagingErrorCode.call) ? 'refused' : 'failed';
  }
}
