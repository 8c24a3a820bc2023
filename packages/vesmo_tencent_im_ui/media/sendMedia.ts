import { showToast } from '#kv_component_library/overlays/toast.tsx';
import type { MessageContent } from '#kv_tencent_im_sdk/MessagingService.ts';
import type { ChatController } from '#vesmo_tencent_im_ui/ChatController.ts';
import type { MessageFiles } from '#vesmo_tencent_im_ui/outbox/keptMessages.ts';
import { isTooLarge, type MediaKind, mediaKind } from './chosenMedia.ts';
import { readVideo } from './readVideo.ts';

interface Prepared {
  content: MessageContent;
  files: MessageFiles;
}

const prepare: Record<MediaKind, (file: File) => Prepared | Promise<Prepared>> = {
  async image(file) {
    const measures = await measurePicture(file).catch(() => undefined);
    if (!measures) return prepare.file(file);
    return { content: { kind: 'image', url: '', ...measures, size: file.size }, files: { url: file } };
  },
  async video(file) {
    const { cover, ...facts } = await readVideo(file);
    const content = { kind: 'video', url: '', coverUrl: '', size: file.size, ...facts } as const;
    return { content, files: cover ? { coverUrl: cover, url: file } : { url: file } };
  },
  file: (file) => ({
    content: { kind: 'file', url: '', name: file.name, size: file.size },
    files: { url: file },
  }),
};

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
  if (fitting.length < chosen.length) showToast('文件大小超出了限制');
  // Not with each: whoever looks for something meanwhile keeps their place.
  if (fitting.length > 0) chat.showNewest();
  for (const file of fitting) {
    const { content, files } = await prepare[kindOf(file)](file);
    chat.send(content, {}, files);
  }
}
