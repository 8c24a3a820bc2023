/**
 * Returns the folder for private files. Android's web views have one since version 109; older ones use a
 * replacement.
 */
export const openFolder = async (): Promise<FileSystemDirectoryHandle> =>
  navigator.storage.getDirectory?.() ?? (await import('./olderFolder.ts')).folder;
