import type { Directory } from '@capacitor/filesystem';
import { onIos, onPhone } from './platform.ts';
import { StorageFull } from './StorageFull.ts';

/** What crosses the bridge to the phone at once, as text. */
export const pieceSize = 1 << 20;

/** With which a write into a folder of the app's own fails for want of room; the words are in the user's language. */
const fullCode = 'OS-PLUG-FILE-0013';

/**
 * Copies bytes to the phone's temporary files, where its other parts can read them. Answers the file's address. Fails
 * with `StorageFull` when there is no room.
 */
export async function copyToPhone(bytes: Blob, name: string): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const target = { path: name, directory: Directory.Cache };
  try {
    for (let at = 0; at < bytes.size; at += pieceSize) {
      const data = await toBase64(bytes.slice(at, at + pieceSize));
      await Filesystem[at === 0 ? 'writeFile' : 'appendFile']({ ...target, data });
    }
    const [{ uri }, { size }] = await Promise.all([Filesystem.getUri(target), Filesystem.stat(target)]);
    if (size !== bytes.size) throw new StorageFull();
    return uri;
  } catch (error) {
    await deleteFromPhone(name);
    throw (error as { code?: string }).code === fullCode ? new StorageFull() : error;
  }
}

/** Bytes of a photo, more or less. */
const room = 4 << 20;

/**
 * Fails with `StorageFull` when the phone has none for a photo or a document: its other parts give no reason when they
 * can't write one.
 */
export async function requireFreeSpace(): Promise<void> {
  const name = `${crypto.randomUUID()}.room`;
  await copyToPhone(new Blob([new Uint8Array(room)]), name);
  await deleteFromPhone(name);
}

/** Never fails: what stays goes at a later start. */
export async function deleteFromPhone(
  path: string,
  directory: keyof typeof Directory = 'Cache',
): Promise<void> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  await Filesystem.deleteFile({ path, directory: Directory[directory] }).catch(console.warn);
}

/** Android's camera leaves its photos in a folder of the app for which older phones want a leave: nobody is asked. */
export async function canReachCameraFolder(): Promise<boolean> {
  const { Filesystem } = await import('@capacitor/filesystem');
  return (await Filesystem.checkPermissions()).publicStorage === 'granted';
}

/** ms after which whoever has been given a file has read it. */
const timeToRead = 3_600_000;

/** Deletes what has served: shared documents, installed packages, photos that nobody came back for. */
export async function clearTemporaryFiles(): Promise<void> {
  if (!onPhone) return;
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const clear = async (path: string, directory: keyof typeof Directory) => {
    // The second one is there from the first photo on.
    const { files } = await Filesystem.readdir({ path, directory: Directory[directory] }).catch(() => ({
      files: [],
    }));
    for (const { name, type, mtime } of files) {
      // The folders are the web view's.
      if (type === 'file' && mtime < Date.now() - timeToRead)
        void deleteFromPhone(`${path}/${name}`, directory);
    }
  };
  await clear('', 'Cache');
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
