import { download } from './download.ts';
import { onPhone } from './platform.ts';
import { deletePrivateFile, readPrivateFile } from './privateFile.ts';

/** What crosses the bridge to the phone at once, as text. */
const pieceSize = 1 << 20;

/** Moves a package to where the phone's installer can read it and answers its address; browsers need no other. */
export async function handToInstaller(name: string): Promise<string> {
  if (!onPhone) return name;
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const place = { path: name, directory: Directory.Cache };
  const file = await readPrivateFile(name);
  for (let at = 0; at < file.size; at += pieceSize) {
    const data = await toBase64(file.slice(at, at + pieceSize));
    await Filesystem[at === 0 ? 'writeFile' : 'appendFile']({ ...place, data });
  }
  const [{ uri }, { size }] = await Promise.all([Filesystem.getUri(place), Filesystem.stat(place)]);
  if (size !== file.size) throw new Error('The package was not copied whole');
  await deletePrivateFile(name);
  return uri;
}

/**
 * Starts the phone's installer, which asks by itself whether this app may install others. A browser saves the
 * package among the user's downloads.
 */
export async function openInstaller(path: string): Promise<void> {
  if (onPhone) {
    const { FileOpener } = await import('@capacitor-community/file-opener');
    await FileOpener.open({ filePath: path, contentType: 'application/vnd.android.package-archive' });
    return;
  }
  download(await readPrivateFile(path), path);
}

function toBase64(bytes: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(bytes);
  });
}
