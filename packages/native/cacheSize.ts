import { onPhone } from './platform.ts';

/**
 * How many bytes of temporary files the app has: packages, pictures, shared documents. Browsers keep none for it:
 * null.
 */
export async function readCacheSize(): Promise<number | null> {
  return onPhone ? sizeOfFolder('') : null;
}

async function sizeOfFolder(path: string): Promise<number> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  // Other apps and the system may clear files away meanwhile.
  const { files } = await Filesystem.readdir({ directory: Directory.Cache, path }).catch(() => ({
    files: [],
  }));
  const sizes = await Promise.all(
    files.map(({ name, type, size }) => (type === 'directory' ? sizeOfFolder(`${path}/${name}`) : size)),
  );
  return sizes.reduce((sum, size) => sum + size, 0);
}
