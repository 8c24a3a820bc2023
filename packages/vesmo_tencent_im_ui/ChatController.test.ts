import { configure } from 'mobx';
import { beforeEach, expect, test, vi } from 'vitest';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { Message, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { ChatController } from './ChatController.ts';
import { outbox } from './outbox/Outbox.ts';

vi.mock('#native/appState.ts', () => ({ watchAppState: async () => {} }));
vi.mock('#native/privateFile.ts', () => ({
  writePrivateFile: async () => {},
  readPrivateFile: async () => new Blob(['1']),
  deletePrivateFile: async () => {},
  listPrivateFiles: async () => [],
}));
vi.mock('./outbox/showMessageResult.ts', () => ({ showMessageResult: () => {} }));

const conversationId = 'c2c_1';
let position = 100;
const stored = (message: OutgoingMessage): Message => {
  position++;
  return { ...message, senderId: 'me', senderName: '', time: Date.now(), position };
};
const text = (id: string): OutgoingMessage => ({ id, conversationId, content: { kind: 'text', text: id } });
const service = {
  login: async () => {},
  logout: async () => {},
  fetchConversations: async () => ({
    conversations: [{ id: conversationId, lastMessage: { ...text('零'), position } }],
  }),
  fetchHistory: () => Promise.reject(new Error('lost')),
  addListener: async () => ({ remove: async () => {} }),
  async send(message: OutgoingMessage): Promise<Message> {
    if (message.id === '拒绝') throw Object.assign(new Error('refused'), { code: 'CALL_REFUSED' });
    return stored(message);
  },
};

beforeEach(async () => {
  vi.useFakeTimers();
  const values = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => values.set(key, value),
    removeItem: (key: string) => values.delete(key),
  });
  configure({ enforceActions: 'never' });
  await messaging.use(service as never, () => new Promise(() => {}));
  outbox.start();
});

/** Opens the chat and returns a function for the ids of the visible messages. */
function openChat(): () => string[] {
  const route = Object.assign(new Lifetime(), { arguments: { conversationId, name: '' }, isOnTop: true });
  const chat = route.run(() => new ChatController(route as never));
  chat.start();
  return () => chat.messages.map(({ id }) => id);
}

test('keeps new messages visible while the older ones are missing', async () => {
  await messaging.signIn({ appId: 1, userId: 'me', signature: '' });
  const visible = openChat();
  const content = { kind: 'file', url: '', name: '磅单', size: 1 } as const;
  outbox.send({ ...text('文件'), content }, '赵师傅', new File(['1'], '磅单'));
  outbox.send(text('一'), '赵师傅');
  expect(visible()).toEqual(['文件', '一']);
  await vi.advanceTimersByTimeAsync(1000);
  expect([visible(), position]).toEqual([['文件', '一'], 101]);
});

test('keeps messages in order that were written without a connection', async () => {
  await messaging.signOut();
  messaging.userId = 'me';
  const visible = openChat();
  for (const id of ['一', '拒绝', '三']) outbox.send(text(id), '赵师傅');
  await messaging.signIn({ appId: 1, userId: 'me', signature: '' });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(visible().slice(-3)).toEqual(['一', '拒绝', '三']);
});
