import { expect, test } from 'vitest';
import type { MessagingEvent, MessagingService } from '#kv_tencent_im_sdk/MessagingService.ts';
import { decodeResponses } from './decodeResponses.ts';

const known = { id: 'a', conversationId: 'c2c_1', senderName: '赵师傅', time: 1, position: 1 };

/** Returns what the app receives if the service sends a message with this content. */
async function contentAfter(content: unknown) {
  const service = decodeResponses({
    fetchHistory: async () => ({ messages: [{ ...known, content }] }),
  } as unknown as MessagingService);
  return (await service.fetchHistory({ conversationId: 'c2c_1', count: 1 })).messages[0]?.content;
}

const unknown = { kind: 'unknown' };
test.each([
  [
    { kind: 'text', text: '您好', style: 'bold' },
    { kind: 'text', text: '您好' },
  ],
  [{ kind: 'text', text: { text: '您好' } }, unknown],
  [{ kind: '__proto__' }, unknown],
  [{ kind: 'hologram', url: 'x' }, unknown],
  [{ kind: 'file', url: 'javascript:alert(1)', name: '报价.pdf' }, unknown],
  [null, unknown],
  [
    { kind: 'image', url: '/x', width: 'wide', height: 3 },
    { kind: 'image', url: '/x', width: 0, height: 3, size: 0 },
  ],
  [
    { kind: 'merged', title: '聊天记录', abstract: ['一', 2], messages: [null, { ...known, content: {} }] },
    { kind: 'merged', title: '聊天记录', abstract: ['一'], messages: [{ ...known, content: unknown }] },
  ],
])('decodes the message content %j as %j', async (sent, read) => {
  expect(await contentAfter(sent)).toMatchObject(read);
});

test('skips invalid conversations and events, and rejects an invalid list', async () => {
  const received: MessagingEvent[] = [];
  let response: unknown = {
    conversations: [null, { id: 7 }, { id: 'c2c_1', name: null, unread: '?', lastMessage: {} }],
  };
  const service = decodeResponses({
    fetchConversations: async () => response,
    addListener: async (_: string, listener: (event: unknown) => void) => {
      for (const odd of [null, { kind: 'toString' }, { kind: 'message', message: {} }]) listener(odd);
      listener({ kind: 'connection', isOnline: true });
    },
  } as unknown as MessagingService);
  const conversations = [{ id: 'c2c_1', name: '', unread: 0, lastMessage: null }];
  expect(await service.fetchConversations()).toEqual({ conversations });
  await service.addListener('event', (event) => received.push(event));
  expect(received).toEqual([{ kind: 'connection', isOnline: true }]);
  for (response of [null, [], { conversations: {} }])
    await expect(service.fetchConversations()).rejects.toThrow();
});
