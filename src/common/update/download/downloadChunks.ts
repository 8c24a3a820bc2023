import { sleep } from '#common/sleep.ts';
import { checkConnectivity } from '#native/network.ts';
import type { PrivateFile } from '#native/privateFile.ts';
import { fetchRange } from '#native/remoteFile.ts';
import type { Chunk } from './planChunks.ts';

interface Run {
  url: string;
  file: PrivateFile;
  chunks: Chunk[];
  parallel: number;
  /** Number of bytes of each chunk that are in the file. Updated during the download. */
  received: number[];
  onReceived(): void;
}

/**
 * Downloads the missing parts into the file. After a broken connection, it continues with the rest. Any other
 * error ends the download.
 */
export async function downloadChunks({ url, file, chunks, parallel, received, onReceived }: Run) {
  const run = new AbortController();

  async function download({ index, start, end }: Chunk): Promise<void> {
    let position = start + (received[index] ?? 0);
    while (position < end) {
      run.signal.throwIfAborted();
      const from = position;
      const saveProgress = (bytes: number) => {
        position = from + bytes;
        received[index] = position - start;
        onReceived();
      };
      saveProgress(
        await fetchRange(file, { url, start: from, end, onReceived: saveProgress, signal: run.signal }),
      );
      if (position < end) await networkReturns(run.signal);
    }
  }

  // All parallel downloads take their chunks from the same iterator.
  const remaining = chunks.values();
  const downloads = Array.from({ length: parallel }, async () => {
    for (const chunk of remaining) await download(chunk);
  });
  try {
    await Promise.all(downloads);
  } catch (error) {
    run.abort();
    await Promise.allSettled(downloads);
    throw error;
  }
}

async function networkReturns(signal: AbortSignal): Promise<void> {
  while (!signal.aborted && (await checkConnectivity()) === 'none') await sleep(2000);
  await sleep(300);
}
