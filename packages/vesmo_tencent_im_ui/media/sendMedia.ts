import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { loadPicture } from '#kv_component_library/pictures/compressPicture.ts';
import type { MessageContent } from '#kv_tencent_im_sdk/MessagingService.ts';
import type { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import { isTooLarge, type MediaKind, mediaKind } from './chosenMedia.ts';

/**
 * Returns a preliminary message content, so that the user sees the chosen file at once. The missing values
 * are added later.
 */
async function describe(file: File, kind: MediaKind): Promise<MessageContent> {
  const { name, size } = file;
  if (kind === 'video') return { kind, url: '', coverUrl: '', width: 0, height: 0, seconds: 0, size };
  // Pictures that can't be displayed here are sent as files.
  const picture = kind === 'image' && (await loadPicture(file).catch(() => null));
  if (!picture) return { kind: 'file', url: '', name, size };
  return { kind: 'image', url: '', width: picture.naturalWidth, height: picture.naturalHeight, size };
}

/** Sends the files in the order in which the user has selected them. Files that are too large are skipped. */
export async function sendMedia(
  chat: ChatController,
  chosen: readonly File[],
  kindOf = mediaKind,
): Promise<void> {
  const fitting = chosen.filter((file) => !isTooLarge(kindOf(file), file));
  if (fitting.length < chosen.length) showResultToast('文件大小超出了限制');
  const contents = await Promise.all(fitting.map((file) => describe(file, kindOf(file))));
  for (const [index, content] of contents.entries()) chat.send(content, {}, fitting[index]);
  if (contents.length > 0) chat.showNewest();
}
