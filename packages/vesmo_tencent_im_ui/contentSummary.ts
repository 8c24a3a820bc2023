import type { MessageContent } from '#kv_tencent_im_sdk/MessagingService.ts';

const kinds = {
  custom: '消息',
  image: '[图片]',
  sound: '[语音]',
  video: '[视频]',
  location: '[位置]',
  face: '[表情]',
  tips: '群提示',
  merged: '[聊天记录]',
  unknown: '未知消息',
};

/** What was said, in one line of a quote or of a forwarded conversation. */
export function contentSummary(content: MessageContent): string {
  if (content.kind === 'text') return content.text;
  return content.kind === 'file' ? `[文件] ${content.name}` : kinds[content.kind];
}
