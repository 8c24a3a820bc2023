import { download } from './download.ts';
import { copyToPhone } from './phoneFile.ts';
import { onPhone } from './platform.ts';
import { deletePrivateFile, readPrivateFile } from './privateFile.ts';

/** Moves a package to where the phone's installer can read it and answers its address; browsers need no other. */
export async function handToInstaller(name: string): Promise<string> {
  if (!onPhone) return name;
  const address = await copyToPhone(await readPrivateFile(name), name);
  await deletePrivateFile(name);
  return address;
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
