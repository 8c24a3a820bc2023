import { autorun } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { appState } from '#kv_component_library/state/appState.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';

/**
 * Marks conversations as read while the page that shows them is visible, and once more when it closes.
 * Returns a function that retries failed requests.
 */
export function markVisibleAsRead(page: Route, shown: () => readonly Conversation[]): () => void {
  /** Ids of the newest messages for which this was tried, so that a failing request isn't repeated endlessly. */
  const tried = new Set<string | undefined>();
  const read = () => {
    if (!messaging.isOnline) tried.clear();
    if (!page.isOnTop || appState.inBackground || !messaging.isOnline) return;
    for (const { id, unread, lastMessage } of shown()) {
      if (unread === 0 || tried.has(lastMessage?.id)) continue;
      tried.add(lastMessage?.id);
      void messaging.markRead(id);
    }
  };
  page.onDispose(autorun(read));
  page.onDispose(() => {
    for (const { id } of shown()) void messaging.markRead(id);
  });
  return () => {
    tried.clear();
    read();
  };
}
