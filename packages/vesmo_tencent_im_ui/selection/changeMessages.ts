import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showOutcome } from '#kv_component_library/overlays/toast.tsx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { isRefusal, type Message, RefusalCode } from '#kv_tencent_im_sdk/MessagingService.ts';
import { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { outbox } from '#vesmo_tencent_im_ui/outbox/Outbox.ts';

/** Takes it back for everybody. */
export async function recallMessage(chat: Route, message: Message): Promise<void> {
  const { conversationId, id } = message;
  if (await isDone('撤回', () => messaging.service.recall({ conversationId, id }))) {
    chat.controller(ChatController)?.history.take([{ ...message, isRecalled: true }]);
  }
}

/** For this user only. */
export async function deleteMessages(chat: Route, messages: readonly { id: string }[]): Promise<void> {
  const { conversationId, history } = chat.controller(ChatController) as ChatController;
  const chosen = new Set(messages.map(({ id }) => id));
  // What was still on its way when the user chose it may be stored by now.
  for (const id of chosen) outbox.withdraw(id);
  const stored = history.messages.filter(({ id }) => chosen.has(id));
  const ids = stored.map(({ id }) => id);
  if (!ids.length) return;
  if (await isDone('删除', () => messaging.service.delete({ conversationId, ids }))) {
    history.take(stored.map((message) => ({ ...message, isDeleted: true })));
  }
}

/** The list shows what has been done; the user is told what hasn't. */
async function isDone(what: string, change: () => Promise<void>): Promise<boolean> {
  try {
    // A lost answer leaves open whether the service has heard of it. Asked again, it does the same.
    await runWithLoading(() =>
      change().catch((error) => (isRefused(error) ? Promise.reject(error) : change())),
    );
    return true;
  } catch (error) {
    showOutcome(isRefused(error) ? `${what}失败` : `网络异常，请重新${what}`);
    return false;
  }
}

const isRefused = (error: unknown) => isRefusal(error, RefusalCode.call);
