/*
 * Drives `markVisibleAsRead` through the real `messaging` store with a fake service whose
 * `markRead` always rejects. The conversation therefore stays unread, and the call count shows
 * when another attempt is made. The fake hands its listener to the test, which then plays the
 * service's events itself.
 */
import { expect, test, vi } from 'vitest';
import { Navigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type {
  Conversation,
  Message,
  MessagingEvent,
  MessagingService,
} from '#kv_tencent_im_sdk/MessagingService.ts';

vi.mock('#native/appState.ts', () => ({ watchAppState: async () => {} }));
const { markVisibleAsRead } = await import('./markVisibleAsRead.ts');

const conversation = (unread: number, lastId: string): Conversation => ({
  id: 'c2c_1',
  name: '',
  unread,
  lastMessage: { id: lastId, time: 1 } as Message,
});

test('retries marking messages as read only after new messages or a return', async () => {
  let notify = (_: MessagingEvent) => {};
  const markRead = vi.fn(() => Promise.reject(new Error('down')));
  const service = {
    login: async () => {},
    fetchConversations: async () => ({ conversations: [conversation(1, 'a')] }),
    markRead,
    addListener: async (_, listener) => {
      notify = listener;
      return { remove: async () => {} };
    },
  } satisfies Partial<MessagingService>;
  await messaging.use(service as unknown as MessagingService);
  await messaging.signIn({ appId: 1, userId: 'me', signature: '' });

  const navigator = new Navigator();
  void navigator.show({ name: '/chat', view: null });
  const page = navigator.top as Route;
  const readAgain = markVisibleAsRead(page, () => messaging.conversations);
  const isUnread = (count: number) =>
    vi.waitFor(() => expect(messaging.conversations[0]?.unread).toBe(count));
  await isUnread(1);
  expect(markRead).toHaveBeenCalledTimes(1);

  // The id `b` hasn't been tried yet, so the failure for `a` doesn't hold back this second
  // attempt.
  notify({ kind: 'conversation', conversation: conversation(2, 'b') });
  await isUnread(2);
  expect(markRead).toHaveBeenCalledTimes(2);

  // Going offline clears the tried ids, so `b` is tried again once the connection is back.
  for (const isOnline of [false, true]) notify({ kind: 'connection', isOnline });
  await isUnread(2);
  expect(markRead).toHaveBeenCalledTimes(3);

  // No event arrives here: the returned function forgets the tried ids and reads at once.
  readAgain();
  await isUnread(2);
  expect(markRead).toHaveBeenCalledTimes(4);

  // Closing marks the shown conversations without looking at the tried ids, hence a fifth call for
  // `b`.
  page.close();
  expect(markRead).toHaveBeenCalledTimes(5);
});
