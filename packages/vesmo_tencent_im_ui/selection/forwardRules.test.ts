import { expect, test } from 'vitest';
import type { Message, MessageContent, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { forwardError, mergedForwardAbstract, mergedForwardTitle } from './forwardRules.ts';

const unsent: OutgoingMessage = { id: 'a', conversationId: 'c2c_1', content: { kind: 'text', text: '' } };
const sent = (content: MessageContent): Message => ({
  ...unsent,
  content,
  senderId: 'a',
  senderName: '',
  time: 0,
  position: 1,
});
const underWay = { ...unsent, id: 'b' };
const text = sent({ kind: 'text', text: '{"businessID":"group_poll"}' });
const custom = (data: string) => sent({ kind: 'custom', data });
const poll = custom('{"businessID":"group_poll"}');

test.each([
  ['no messages', [], '请选择要操作的消息！'],
  ['texts and cards', [text, custom('{"businessID":"order"}'), custom('no JSON'), custom('null')], ''],
  ['a text and an unsent message', [text, unsent], '发送失败消息不支持转发！'],
  ['a message that is being sent', [text, underWay], '消息还在发送，请稍后再转发'],
  ['a poll and an unsent message', [text, poll, unsent], '投票消息不支持转发！'],
  ['a place', [sent({ kind: 'location', name: '服务区' })], '位置消息不支持逐条转发！'],
  ['an unreadable message', [text, sent({ kind: 'unknown' })], '未知消息不支持逐条转发！'],
])('checks before forwarding %s', (_what, messages, error) => {
  expect(forwardError(messages, (id) => id === unsent.id, false)).toBe(error);
});

test('merges messages whose content the app cannot read', () => {
  expect(forwardError([sent({ kind: 'unknown' })], () => false, true)).toBe('');
});

const messageOf = (senderName: string, content: MessageContent, conversationId = 'c2c_1') => ({
  conversationId,
  senderId: 'dev_7',
  senderName,
  content,
});
const hello: MessageContent = { kind: 'text', text: '你好' };

test.each([
  ['c2c_1', 'A和A和dev_7的聊天记录'],
  ['group_1', '群聊的聊天记录'],
])('names the merged messages from %s %s', (conversation, title) => {
  const messages = ['A', 'A', ''].map((name) => messageOf(name, hello, conversation));
  expect(mergedForwardTitle(messages)).toBe(title);
});

test('summarises merged messages with their senders', () => {
  const invoice = { kind: 'file', url: '', name: '发票.pdf', size: 1 } as const;
  expect(mergedForwardAbstract([messageOf('A', hello), messageOf('', invoice)])).toEqual([
    'A: 你好',
    'dev_7: [文件] 发票.pdf',
  ]);
});
