import type { Message, MessageContent, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { isGroup } from '#vesmo_tencent_im_ui/isGroup.ts';
import { previewDigest } from '#vesmo_tencent_im_ui/messageDigest.ts';
import { senderOf } from '#vesmo_tencent_im_ui/senderOf.ts';
import { isSent } from './isSent.ts';

/** More separate messages would flood the receivers. */
export const maxSeparateMessages = 30;

/** Options of all dialogs about forwarding: no title, and two buttons. */
export const plainDialog = {
  title: '',
  confirmText: '确定',
  cancelText: '取消',
  radius: 4,
  showClose: false,
};

export const nothingSelectedText = '请选择要操作的消息！';

/**
 * Returns why these messages can't be forwarded, as a text for the user, or "" if they can. `isRefused` tells
 * whether an unsent message has finally failed.
 */
export function forwardError(
  messages: readonly (Message | OutgoingMessage)[],
  isRefused: (id: string) => boolean,
  isMerged: boolean,
): string {
  if (!messages.length) return nothingSelectedText;
  for (const message of messages) {
    if (!isSent(message))
      return isRefused(message.id) ? '发送失败消息不支持转发！' : '消息还在发送，请稍后再转发';
    if (isPoll(message.content)) return '投票消息不支持转发！';
    // The app has neither the coordinates of a place nor the content of an unknown message. A merged record only
    // needs their digests.
    const { kind } = message.content;
    if (!isMerged && kind === 'location') return '位置消息不支持逐条转发！';
    if (!isMerged && kind === 'unknown') return '未知消息不支持逐条转发！';
  }
  return '';
}

function isPoll(content: MessageContent): boolean {
  if (content.kind !== 'custom') return false;
  try {
    return JSON.parse(content.data)?.businessID === 'group_poll';
  } catch {
    return false;
  }
}

type ForwardedMessage = Pick<Message, 'conversationId' | 'senderId' | 'senderName' | 'content'>;

/** Names the conversation of the messages. If a person has written several of them, their name is repeated. */
export const mergedForwardTitle = (messages: readonly ForwardedMessage[]): string =>
  messages.some(({ conversationId }) => isGroup(conversationId))
    ? '群聊的聊天记录'
    : `${messages.map(senderOf).join('和')}的聊天记录`;

export const mergedForwardAbstract = (messages: readonly ForwardedMessage[]): string[] =>
  messages.map((message) => `${senderOf(message)}: ${previewDigest(message.content)}`);
