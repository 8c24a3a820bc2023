import { showOutcome } from '#kv_component_library/overlays/toast.tsx';
import type { MessageContent } from '#kv_tencent_im_sdk/MessagingService.ts';
import type { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { isTooLarge, type MediaKind, mediaKind } from './chosenMedia.ts';

/** What a message tells of a file before that is read as a whole. */
async function describe(file: File, kind: MediaKind): Promise<MessageContent> {
  const { name, size } = file;
  if (kind === 'video') return { kind, url: '', coverUrl: '', width: 0, height: 0, seconds: 0, size };
  // One that can't be shown here goes as a file.
  const measures = kind === 'image' && (await measurePicture(file).catch(() => null));
  return measures ? { kind: 'image', url: '', ...measures, size } : { kind: 'file', url: '', name, size };
}

/** Without drawing it: the user sees at once what they have chosen. Fails when it is no picture. */
async function measurePicture(file: File): Promise<{ width: number; height: number }> {
  const picture = new Image();
  picture.src = URL.createObjectURL(file);
  try {
    await new Promise((resolve, reject) => {
      picture.onload = resolve;
      picture.onerror = reject;
    });
    return { width: picture.naturalWidth, height: picture.naturalHeight };
  } finally {
    URL.revokeObjectURL(picture.src);
  }
}

/** In the order in which the user has chosen them; what is too large stays behind. */
export async function sendMedia(
  chat: ChatController,
  chosen: readonly File[],
  kindOf = mediaKind,
): Promise<void> {
  const fitting = chosen.filter((file) => !isTooLarge(kindOf(file), file));
  if (fitting.length < chosen.length) showOutcome('文件大小超出了限制');
  const contents = await Promise.all(fitting.map((file) => describe(file, kindOf(file))));
  for (const [index, content] of contents.entries()) chat.send(content, {}, fitting[index]);
  if (contents.length > 0) chat.showNewest();
}
