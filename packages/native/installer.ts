import { copyToPhone, packageFolder } from './phoneFile.ts';
import { findPlugin, onPhone } from './platform.ts';
import { deletePrivateFile, readPrivateFile } from './privateFile.ts';

/** Browsers need no installer: reloading the page loads the latest version. */
export const hasInstaller = onPhone;

/** Moves an update package to a place where the phone's installer can read it. Returns its URL. */
export async function handToInstaller(name: string): Promise<string> {
  const address = await copyToPhone(await readPrivateFile(name), `${packageFolder}/${name}`);
  await deletePrivateFile(name);
  return address;
}

/** The app's own plugin: tools/android/InstallPermission.java. */
interface InstallPermission {
  /** Opens the switch in the phone's settings if the user hasn't allowed installations yet. */
  request(): Promise<{ isAllowed: boolean }>;
}

/**
 * Asks the user to allow this app to install packages, if necessary. Returns whether it is allowed. The
 * installer would ask by itself, but on some phones it does nothing once the user has refused.
 */
export async function requestInstallPermission(): Promise<boolean> {
  const permission = await findPlugin<InstallPermission>('InstallPermission');
  return !permission || (await permission.request()).isAllowed;
}

/** Opens the package in the phone's installer. */
export async function openInstaller(path: string): Promise<void> {
  const { FileOpener } = await import('@capacitor-community/file-opener');
  await FileOpener.open({ filePath: path, contentType: 'application/vnd.android.package-archive' });
}
