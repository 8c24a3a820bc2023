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
  ['a text from somebody else', text, stored('driver', 0), '复制 转发 引用 多选 删除'],
  ['a recent text of the user', text, stored('site', 1.9), '复制 转发 引用 多选 撤回 删除'],
  ['an old location of the user', place, stored('site', 2), '转发 引用 多选 删除'],
  ['a text that is being sent', text, {}, '复制 删除'],
])('offers the right actions for %s', (_what, content, state, labels) => {
  messaging.userId = 'site';
  const message = { id: 'a', conversationId: 'c2c_driver', content, ...state };
  expect(
    messageActions({} as Route, message)
      .map(({ label }) => label)
      .join(' '),
  ).toBe(labels);
});
