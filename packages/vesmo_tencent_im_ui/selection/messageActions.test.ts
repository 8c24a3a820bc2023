import { expect, test, vi } from 'vitest';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { MessageContent } from '#kv_tencent_im_sdk/MessagingService.ts';

vi.mock('#native/appState.ts', () => ({ watchAppState: async () => {} }));
vi.mock('#native/keyboard.ts', () => ({ watchKeyboardOverlap() {} }));
const { messageActions } = await import('./messageActions.ts');

const text: MessageContent = { kind: 'text', text: '你好' };
const place: MessageContent = { kind: 'location', name: '' };
const stored = (senderId: string, minutesAgo: number) => ({
  senderId,
  senderName: '',
  time: Date.now() - minutesAgo * 60_000,
  position: 1,
});

test.each([
  ["another one's text", text, stored('driver', 0), '复制 转发 引用 多选 删除'],
  ["one's own text", text, stored('site', 1.9), '复制 转发 引用 多选 撤回 删除'],
  ["one's own place, too old to be taken back", place, stored('site', 2), '转发 引用 多选 删除'],
  ['a text on its way', text, {}, '复制 删除'],
])('the menu of %s', (_what, content, state, labels) => {
  messaging.userId = 'site';
  const message = { id: 'a', conversationId: 'c2c_driver', content, ...state };
  expect(
    messageActions({} as Route, message)
      .map(({ label }) => label)
      .join(' '),
  ).toBe(labels);
});
