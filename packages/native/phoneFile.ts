import { onPhone } from './platform.ts';

/** What crosses the bridge to the phone at once, as text. */
export const pieceSize = 1 << 20;

/** Copies bytes to the phone's temporary files, where its other parts can read them. Answers the file's address. */
export async function copyToPhone(bytes: Blob, name: string): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const place = { path: name, directory: Directory.Cache };
  for (let at = 0; at < bytes.size; at += pieceSize) {
    const data = await toBase64(bytes.slice(at, at + pieceSize));
    await Filesystem[at === 0 ? 'writeFile' : 'appendFile']({ ...place, data });
  }
  const [{ uri }, { size }] = await Promise.all([Filesystem.getUri(place), Filesystem.stat(place)]);
  if (size !== bytes.size) throw new Error(`${name} was not copied whole`);
  return uri;
}

export async function deleteFromPhone(name: string): Promise<void> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  await Filesystem.deleteFile({ path: name, directory: Directory.Cache });
}

/**
 * Deletes what earlier runs have left among the phone's temporary files: shared documents, packages that are
 * installed. Nothing tells when others have read them, but they have when the app starts again.
 */
export async function clearTemporaryFiles(): Promise<void> {
  if (!onPhone) return;
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const { files } = await Filesystem.readdir({ path: '', directory: Directory.Cache });
  // The folders are the web view's.
  for (const { name, type } of files) if (type === 'file') await deleteFromPhone(name);
}

function toBase64(bytes: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(bytes);
  });
}
