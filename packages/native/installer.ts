import { copyToPhone } from './phoneFile.ts';
import { onPhone } from './platform.ts';
import { deletePrivateFile, readPrivateFile } from './privateFile.ts';

/** A browser has none: loaded anew, the page is the newest version that its host has. */
export const hasInstaller = onPhone;

/** Moves a package to where the phone's installer can read it and answers its address. */
export async function handToInstaller(name: string): Promise<string> {
  const address = await copyToPhone(await readPrivateFile(name), name);
  await deletePrivateFile(name);
  return address;
}

/** Starts the phone's installer, which asks by itself whether this app may install others. */
export async function openInstaller(path: string): Promise<void> {
  const { FileOpener } = await import('@capacitor-community/file-opener');
  await FileOpener.open({ filePath: path, contentType: 'application/vnd.android.package-archive' });
}
