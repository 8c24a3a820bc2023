import { configure } from 'mobx';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message, MessagingService } from '#kv_tencent_im_sdk/MessagingService.ts';
import { MessageHistory } from './MessageHistory.ts';

vi.mock('#native/appState.ts', () => ({ watchAppState: async () => {} }));

const at = (position: number, state: Partial<Message> = {}): Message => ({
  id: `${position}`,
  conversationId: 'c2c_1',
  content: { kind: 'text', text: `第${position}条` },
  senderId: 'driver',
  senderName: '',
  time: 0,
  position,
  ...state,
});

/** The number of messages in the conversation, and whether the next request fails. */
let [newestId, isOffline] = [100, false];
const service = {
  login: async () => {},
  fetchConversations: async () => ({ conversations: [{ id: 'c2c_1', lastMessage: at(newestId) }] }),
  addListener: async () => ({ remove: async () => {} }),
  async fetchHistory({ before = newestId + 1, count }: { before?: number; count: number }) {
    if (isOffline) throw new Error('lost');
    const first = Math.max(1, before - count);
    return { messages: Array.from({ length: before - first }, (_, index) => at(first + index)) };
  },
} as unknown as MessagingService;

beforeAll(() => configure({ enforceActions: 'never' }));
beforeEach(async () => {
  [newestId, isOffline] = [100, false];
  await messaging.use(service);
  await messaging.signIn({ appId: 1, userId: 'site', signature: '' });
});

const positions = (history: MessageHistory) => history.messages.map(({ position }) => position);
const range = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, i) => first + i);

test('has no gaps when events arrive while older messages load', async () => {
  const history = new MessageHistory('c2c_1');
  isOffline = true;
  await history.loadMore();
  // While the page is missing, an old message is marked as read and a new one arrives.
  history.receive(at(2, { isRead: true }));
  history.receive(at(101));
  // A message that the user has just sent must not vanish.
  expect(positions(history)).toEqual([101]);
  isOffline = false;
  await history.loadMore();
  expect(positions(history)).toEqual(range(81, 101));
  history.receive(at(5, { isRead: true }));
  // The response to the user's own message (103) arrives before the event for the previous message (102).
  history.receive(at(103));
  history.receive(at(102));
  await history.loadMore();
  expect(positions(history)).toEqual(range(21, 103));
  await history.loadMore();
  expect(positions(history)).toEqual(range(1, 103));
  expect(history.state).toBe('end');
});

test('keeps a message recalled when an older copy arrives later', async () => {
  const history = new MessageHistory('c2c_1');
  await history.loadMore();
  history.receive(at(100, { isRecalled: true }));
  history.receive(at(100));
  expect([history.newest?.isRecalled, history.isRecalled('100')]).toEqual([true, true]);
});

test('keeps a message deleted when an older copy arrives later', async () => {
  const history = new MessageHistory('c2c_1');
  await history.loadMore();
  history.receive(at(100, { isDeleted: true }));
  history.receive(at(100));
  expect(history.newest?.position).toBe(99);
});
