import { copyToPhone } from './phoneFile.ts';
import { findPlugin, onPhone } from './platform.ts';
import { deletePrivateFile, readPrivateFile } from './privateFile.ts';

/** A browser has none: loaded anew, the page is the newest version that its host has. */
export const hasInstaller = onPhone;

/** Moves a package to where the phone's installer can read it and answers its address. */
export async function handToInstaller(name: string): Promise<string> {
  const address = await copyToPhone(await readPrivateFile(name), name);
  await deletePrivateFile(name);
  return address;
}

/** Of the app itself: tools/android/InstallPermission.java. */
interface InstallPermission {
  /** Whoever hasn't allowed it yet sees the switch in the phone's settings first. */
  request(): Promise<{ isAllowed: boolean }>;
}

/**
 * Whether the user lets this app install packages. The installer would ask by itself, but on some phones it does
 * nothing once that has been refused.
 */
export async function requestInstallPermission(): Promise<boolean> {
  const permission = await findPlugin<InstallPermission>('InstallPermission');
  return !permission || (await permission.request()).isAllowed;
}

/** Starts the phone's installer. */
export async function openInstaller(path: string): Promise<void> {
  const { FileOpener } = await import('@capacitor-community/file-opener');
  await FileOpener.open({ filePath: path, contentType: 'application/vnd.android.package-archive' });
}
