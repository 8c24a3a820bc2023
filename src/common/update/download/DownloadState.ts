import type { PrivateFile } from '#native/privateFile.ts';

/** What of a package has arrived, kept beside it so that a later run goes on from there. */
export interface DownloadState {
  contentLength: number;
  /** Bytes of each chunk, from its start. */
  received: number[];
  /** Its checksum or address: two versions can have the same length. */
  package: string;
}

/** The stored state, if it belongs to the very same download; else `fresh`. */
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
