import { autorun } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { appState } from '#kv_component_library/state/appState.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Conversation } from '#kv_tencent_im_sdk/MessagingService.ts';

/**
 * Messages count as read while the user looks at a page that shows them, and once more when they leave it. Answers
 * how to try again what has failed, as the page does when they ask for it.
 */
export function markVisibleAsRead(page: Route, shown: () => readonly Conversation[]): () => void {
  /** The newest messages up to which it was tried: what fails isn't tried for ever. */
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
