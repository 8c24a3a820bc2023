import type { Directory } from '@capacitor/filesystem';
import { onIos, onPhone } from './platform.ts';
import { StorageError } from './StorageError.ts';

/** Maximum number of bytes that are sent to the phone's native code in one call, where they are converted to text. */
export const pieceSize = 1 << 20;

/**
 * Error code if there is no space left when writing to the app's folders. The message isn't used because it
 * is in the user's language.
 */
const fullCode = 'OS-PLUG-FILE-0013';

/**
 * Folder for update packages among the temporary files. `sanitizeFileName` keeps files from chats out of it. Otherwise,
 * one could replace a package before it is installed.
 */
export const packageFolder = '.updates';

/**
 * Copies data to a temporary file that the phone's native code can read. Returns the file's URL. Throws
 * `StorageError` if there isn't enough space.
 */
export async function copyToPhone(bytes: Blob, name: string): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const target = { path: name, directory: Directory.Cache };
  try {
    for (let at = 0; at < bytes.size; at += pieceSize) {
      const data = await toBase64(bytes.slice(at, at + pieceSize));
      if (at === 0) await Filesystem.writeFile({ ...target, data, recursive: true });
      else await Filesystem.appendFile({ ...target, data });
    }
    const [{ uri }, { size }] = await Promise.all([Filesystem.getUri(target), Filesystem.stat(target)]);
    if (size !== bytes.size) throw new StorageError();
    return uri;
  } catch (error) {
    await deleteFromPhone(name);
    throw (error as { code?: string }).code === fullCode ? new StorageError() : error;
  }
}

/** Approximate size of a photo in bytes. */
const room = 4 << 20;

/**
 * Throws `StorageError` if the phone has no space for a photo or a document. Plugins give no reason when they
 * can't write a file, so this tries to write one.
 */
export async function requireFreeSpace(): Promise<void> {
  const name = `${crypto.randomUUID()}.room`;
  await copyToPhone(new Blob([new Uint8Array(room)]), name);
  await deleteFromPhone(name);
}

/** Never throws. Files that couldn't be deleted are removed when the app starts again. */
export async function deleteFromPhone(
  path: string,
  directory: keyof typeof Directory = 'Cache',
): Promise<void> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  await Filesystem.deleteFile({ path, directory: Directory[directory] }).catch(console.warn);
}

/**
 * Whether the app can access the folder in which Android's camera stores its photos. Older phones need a
 * permission for it. The user isn't asked.
 */
export async function canReachCameraFolder(): Promise<boolean> {
  const { Filesystem } = await import('@capacitor/filesystem');
  return (await Filesystem.checkPermissions()).publicStorage === 'granted';
}

/** Minimum age in ms of temporary files that are deleted. Any app that received such a file has read it by then. */
const timeToRead = 3_600_000;

/** Deletes old temporary files: shared documents, installed update packages, and photos that were never used. */
export async function clearTemporaryFiles(): Promise<void> {
  if (!onPhone) return;
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const clear = async (path: string, directory: keyof typeof Directory) => {
    // The other folders don't exist before the first update and the first photo.
    const { files } = await Filesystem.readdir({ path, directory: Directory[directory] }).catch(() => ({
      files: [],
    }));
    for (const { name, type, mtime } of files) {
      // Other subfolders belong to the web view.
      if (type === 'file' && mtime < Date.now() - timeToRead)
        void deleteFromPhone(`${path}/${name}`, directory);
    }
  };
  await clear('', 'Cache');
  await clear(packageFolder, 'Cache');
  if (!onIos && (await canReachCameraFolder())) await clear('Pictures', 'External');
}

function toBase64(bytes: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(bytes);
  });
}
