/** Where private files lie. Android's web views have such a folder from version 109 on. */
export const openFolder = async (): Promise<FileSystemDirectoryHandle> =>
  navigator.storage.getDirectory?.() ?? (await import('./olderFolder.ts')).folder;
