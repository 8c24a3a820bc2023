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

/** Describes a message on one line. */
export function messageDigest({ content, isRecalled }: Pick<Message, 'content' | 'isRecalled'>): string {
  if (isRecalled) return '[消息已撤回]';
  return content.kind === 'text' ? content.text : kinds[content.kind];
}

/** Texts used in forwarded records and in the quote above the input. */
const previewKinds = { ...kinds, custom: '消息', tips: '群提示', merged: '[聊天记录]', unknown: '未知消息' };

export function previewDigest(content: MessageContent): string {
  if (content.kind === 'text') return shortened(content.text);
  return content.kind === 'file' ? `${kinds.file} ${content.name}` : previewKinds[content.kind];
}

/** Texts used in the quotes that are sent to other apps, as they expect them. */
const quoteKinds = {
  custom: '[自定义消息]',
  image: '[图片消息]',
  sound: '[语音消息]',
  video: '[视频消息]',
  file: '[文件消息]',
  location: '[位置消息]',
  face: '[表情消息]',
  tips: '[群消息]',
  merged: '[合并消息]',
  unknown: '',
};

export const quoteDigest = (content: MessageContent): string =>
  content.kind === 'text' ? shortened(content.text) || '[文本消息]' : quoteKinds[content.kind];

/** Formats a quote for one or two lines. Long names are shortened. */
export const quoteText = ({ senderName, digest }: NonNullable<OutgoingMessage['quote']>): string =>
  `${shortened(senderName, 12)}：${shortened(digest)}`;
