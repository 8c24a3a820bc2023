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

/** Takes it back for everybody. */
export async function recallMessage(chat: Route, message: Message): Promise<void> {
  const { conversationId, id } = message;
  const { history } = chat.controller(ChatController) as ChatController;
  const recall = () => messaging.service.recall({ conversationId, id });
  if (await isDone('撤回', recall, () => history.isRecalled(id))) {
    history.take([{ ...message, isRecalled: true }]);
  }
}

/** Those that are stored for this user only; the others are never to arrive. */
export async function deleteMessages(
  chat: Route,
  messages: readonly (Message | OutgoingMessage)[],
): Promise<void> {
  const { conversationId, history } = chat.controller(ChatController) as ChatController;
  const unsent = messages.filter((message) => !isSent(message));
  // While the user was asked, some may have gone out.
  const late = history.messages.filter(({ id }) => unsent.some((message) => message.id === id));
  outbox.cancel(unsent);
  for (const message of late) await recallMessage(chat, message);
  const stored = messages.filter(isSent);
  if (!stored.length) return;
  const ids = stored.map(({ id }) => id);
  const isGone = () => !history.messages.some(({ id }) => ids.includes(id));
  if (await isDone('删除', () => messaging.service.delete({ conversationId, ids }), isGone)) {
    history.take(stored.map((message) => ({ ...message, isDeleted: true })));
  }
}

/** The list shows what has been done; the user is told what hasn't. */
async function isDone(what: string, change: () => Promise<void>, isSeen: () => boolean): Promise<boolean> {
  try {
    // A lost answer leaves open whether the service has heard of it. Asked again, it does the same.
    await runWithLoading(() =>
      change().catch((error) => (isRefused(error) ? Promise.reject(error) : change())),
    );
    return true;
  } catch (error) {
    // It may have told by itself.
    if (isSeen()) return true;
    showResultToast(isRefused(error) ? `${what}失败` : `网络异常，请重新${what}`);
    return false;
  }
}

const isRefused = (error: unknown) => isMessagingError(error, MessagingErrorCode.call);
