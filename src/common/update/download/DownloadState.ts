import type { PrivateFile } from '#native/privateFile.ts';

/** Progress of a download. Saved next to the package, so that it can be continued after a restart. */
export interface DownloadState {
  contentLength: number;
  /** Number of bytes received for each chunk. */
  received: number[];
  /** Checksum or URL of the package, because two versions can have the same length. */
  package: string;
}

/** Returns the saved state if it belongs to the same download, otherwise `fresh`. */
export function resumeState(stored: string, fresh: DownloadState): DownloadState {
  try {
    const state: DownloadState = JSON.parse(stored);
    const isSame =
      state.contentLength === fresh.contentLength &&
      state.package === fresh.package &&
      state.received.length === fresh.received.length &&
      state.received.every(Number.isInteger);
    return isSame ? state : fresh;
  } catch {
    // Nothing was saved yet, or the app was closed while saving.
    return fresh;
  }
}

export async function readState(file: PrivateFile): Promise<string> {
  return new TextDecoder().decode(await file.read(0, await file.size()));
}

export async function saveState(file: PrivateFile, state: DownloadState): Promise<void> {
  const bytes = new TextEncoder().encode(JSON.stringify(state));
  // Both calls are made at once, so that another save can't run between them.
  await Promise.all([file.resize(bytes.length), file.write(0, bytes)]);
}
