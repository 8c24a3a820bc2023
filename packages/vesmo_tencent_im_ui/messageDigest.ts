import type { Message, MessageContent, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { shortened } from '#kv_ui/shortened.ts';

const kinds = {
  custom: '[卡片消息]',
  image: '[图片]',
  sound: '[语音]',
  video: '[视频]',
  file: '[文件]',
  location: '[位置]',
  face: '[表情]',
  tips: '[群提示]',
  merged: '[合并消息]',
  unknown: '[未知消息]',
};

/** A message in a few words, for places that hold one line. */
export function messageDigest({ content, isRecalled }: Pick<Message, 'content' | 'isRecalled'>): string {
  if (isRecalled) return '[消息已撤回]';
  return content.kind === 'text' ? content.text : kinds[content.kind];
}

/** What quotes and forwarded records say in other words: others read them too. */
const quotedKinds = { ...kinds, custom: '消息', tips: '群提示', merged: '[聊天记录]', unknown: '未知消息' };

export function quotedDigest(content: MessageContent): string {
  if (content.kind === 'text') return shortened(content.text);
  return content.kind === 'file' ? `${kinds.file} ${content.name}` : quotedKinds[content.kind];
}

/** What a message quotes, for a line or two: a long name gives way. */
export const quoteText = ({ senderName, digest }: NonNullable<OutgoingMessage['quote']>): string =>
  `${shortened(senderName, 12)}：${shortened(digest)}`;
