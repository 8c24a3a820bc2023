import type { PrivateFile } from '#native/privateFile.ts';

/** What of a package has arrived, kept beside it so that a later run goes on from there. */
export interface DownloadState {
  chunkCount: number;
  contentLength: number;
  completedChunks: boolean[];
  /** Its checksum or address: two versions can have the same length. */
  package: string;
}

/** The stored chunks, if they belong to the very same download; else `fresh`. */
export function resumeState(stored: string, fresh: DownloadState): DownloadState {
  try {
    const state: DownloadState = JSON.parse(stored);
    const isSame =
      state.chunkCount === fresh.chunkCount &&
      state.contentLength === fresh.contentLength &&
      state.package === fresh.package;
    if (!isSame) return fresh;
    const completedChunks = fresh.completedChunks.map((_, index) => state.completedChunks[index] === true);
    return { ...fresh, completedChunks };
  } catch {
    // Nothing stored yet, or the app was closed while it wrote.
    return fresh;
  }
}

export async function readState(file: PrivateFile): Promise<string> {
  return new TextDecoder().decode(await file.read(0, await file.size()));
}

export async function saveState(file: PrivateFile, state: DownloadState): Promise<void> {
  const bytes = new TextEncoder().encode(JSON.stringify(state));
  // Both are sent at once, so that another save can't come between them.
  await Promise.all([file.resize(bytes.length), file.write(0, bytes)]);
}
