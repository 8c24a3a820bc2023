import { download } from './download.ts';
import { copyToPhone, deleteFromPhone } from './phoneFile.ts';
import { findPlugin, onIos, onPhone } from './platform.ts';
import { sanitizeFileName } from './sanitizeFileName.ts';

/** What is used of the plugin @capacitor-community/media. */
interface Media {
  /** Android only, as are albums: there, one is a folder with this path before its name. */
  getAlbumsPath(): Promise<{ path: string }>;
  /** Fails when there is one of that name. */
  createAlbum(options: { name: string }): Promise<void>;
  savePhoto(options: { path: string; albumIdentifier?: string; fileName?: string }): Promise<unknown>;
}

/** A browser has none: it takes pictures among its downloads. */
export const hasAlbum = onPhone;

/** Adds a PNG picture to the phone's album, or to the browser's downloads. Fails when it isn't there afterwards. */
export async function saveToAlbum(picture: Blob, title: string): Promise<void> {
  const name = sanitizeFileName(title);
  if (!hasAlbum) return download(picture, `${name}.png`);
  const media = await findPlugin<Media>('Media');
  if (!media) throw new Error('The app comes without the plugin that saves pictures.');
  const copy = `${Date.now()}.png`;
  const path = await copyToPhone(picture, copy);
  try {
    await media.savePhoto({
      path,
      ...(!onIos && { albumIdentifier: await openAlbum(media), fileName: name }),
    });
  } finally {
    await deleteFromPhone(copy);
  }
}

async function openAlbum(media: Media): Promise<string> {
  const name = 'Vesmo后市场';
  await media.createAlbum({ name }).catch(() => {});
  return `${(await media.getAlbumsPath()).path}/${name}`;
}
