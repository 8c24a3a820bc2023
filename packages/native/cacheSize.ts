import { onPhone } from './platform.ts';

/**
 * Returns the size of the app's temporary files in bytes: update packages, pictures, shared documents.
 * Returns null in browsers, which have none.
 */
export async function readCacheSize(): Promise<number | null> {
  return onPhone ? sizeOfFolder('') : null;
}

async function sizeOfFolder(path: string): Promise<number> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  // Other apps and the system may delete files at the same time.
  const { files } = await Filesystem.readdir({ directory: Directory.Cache, path }).catch(() => ({
    files: [],
  }));
  const sizes = await Promise.all(
    files.map(({ name, type, size }) => (type === 'directory' ? sizeOfFolder(`${path}/${name}`) : size)),
  );
  return sizes.reduce((sum, size) => sum + size, 0);
}
