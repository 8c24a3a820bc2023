import type { Message, MessageContent, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { isGroup } from '#vesmo_tencent_im_ui/isGroup.ts';
import { previewDigest } from '#vesmo_tencent_im_ui/messageDigest.ts';
import { senderOf } from '#vesmo_tencent_im_ui/senderOf.ts';
import { isSent } from './isSent.ts';

/** More of them would flood whoever gets them one by one. */
export const maxSeparateMessages = 30;

/** All that is asked about forwarding stands alone above two buttons. */
export const plainDialog = {
  title: '',
  confirmText: '确定',
  cancelText: '取消',
  radius: 4,
  showClose: false,
};

export const nothingSelectedText = '请选择要操作的消息！';

/** Why these can't be forwarded, for the user; "" when they can. Of those that aren't stored yet some may have failed for good. */
export function forwardError(
  messages: readonly (Message | OutgoingMessage)[],
  isRefused: (id: string) => boolean,
): string {
  if (!messages.length) return nothingSelectedText;
  for (const message of messages) {
    if (!isSent(message))
      return isRefused(message.id) ? '发送失败消息不支持转发！' : '消息还在发送，请稍后再转发';
    if (isPoll(message.content)) return '投票消息不支持转发！';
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

/** Whose conversation it was. Each message counts, also several of one person. */
export const mergedForwardTitle = (messages: readonly ForwardedMessage[]): string =>
  messages.some(({ conversationId }) => isGroup(conversationId))
    ? '群聊的聊天记录'
    : `${messages.map(senderOf).join('和')}的聊天记录`;

export const mergedForwardAbstract = (messages: readonly ForwardedMessage[]): string[] =>
  messages.map((message) => `${senderOf(message)}: ${previewDigest(message.content)}`);
