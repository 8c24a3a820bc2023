import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import {
  isMessagingError,
  type Message,
  MessagingErrorCode,
  type OutgoingMessage,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';
import { isSent } from './isSent.ts';

/** Recalls the message for all members of the conversation. */
export async function recallMessage(chat: Route, message: Message): Promise<void> {
  const { conversationId, id } = message;
  const { history } = chat.controller(ChatController) as ChatController;
  const recall = () => messaging.service.recall({ conversationId, id });
  const isRecalled = await applyChange('撤回', recall, () => history.isRecalled(id));
  if (isRecalled) history.take([{ ...message, isRecalled: true }]);
}

/** Deletes sent messages for this user only, and cancels unsent ones. */
export async function deleteMessages(
  chat: Route,
  messages: readonly (Message | OutgoingMessage)[],
): Promise<void> {
  const { conversationId, history } = chat.controller(ChatController) as ChatController;
  const unsent = messages.filter((message) => !isSent(message));
  // Some may have been sent while the user was confirming the deletion.
  const sentMeanwhile = history.messages.filter(({ id }) => unsent.some((message) => message.id === id));
  outbox.cancel(unsent);
  for (const message of sentMeanwhile) await recallMessage(chat, message);

  const sent = messages.filter(isSent);
  if (!sent.length) return;
  const ids = sent.map(({ id }) => id);
  const deleteSent = () => messaging.service.delete({ conversationId, ids });
  const areGone = () => !history.messages.some(({ id }) => ids.includes(id));
  const areDeleted = await applyChange('删除', deleteSent, areGone);
  if (areDeleted) history.take(sent.map((message) => ({ ...message, isDeleted: true })));
}

/** Returns whether the change was applied. If not, shows an error. */
async function applyChange(
  actionName: string,
  change: () => Promise<void>,
  isInHistory: () => boolean,
): Promise<boolean> {
  try {
    await runWithLoading(() => retryOnce(change));
    return true;
  } catch (error) {
    // The service may have reported the change as an event although its response got lost.
    if (isInHistory()) return true;
    showResultToast(isRefused(error) ? `${actionName}失败` : `网络异常，请重新${actionName}`);
    return false;
  }
}

/** Retries after a lost response. If the first request was processed, the second has no effect. */
const retryOnce = (change: () => Promise<void>): Promise<void> =>
  change().catch((error) => {
    if (isRefused(error)) throw error;
    return change();
  });

const isRefused = (error: unknown) => isMessagingError(error, MessagingErrorCode.call);
