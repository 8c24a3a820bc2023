import { download } from './download.ts';
import { copyToPhone, deleteFromPhone } from './phoneFile.ts';
import { findPlugin, onIos, onPhone } from './platform.ts';
import { sanitizeFileName } from './sanitizeFileName.ts';

/** The part of the plugin @capacitor-community/media that the app uses. */
interface Media {
  /** Android only, like all functions for albums. An album is a folder with this path and the album's name. */
  getAlbumsPath(): Promise<{ path: string }>;
  /** Fails if an album with this name exists. */
  createAlbum(options: { name: string }): Promise<void>;
  savePhoto(options: { path: string; albumIdentifier?: string; fileName?: string }): Promise<unknown>;
}

/** Browsers have no album. They save pictures as downloads. */
export const hasAlbum = onPhone;

/** Saves a PNG picture in the phone's album, or as a download in browsers. Throws if it couldn't be saved. */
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
