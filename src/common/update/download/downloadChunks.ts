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
  /** How many bytes of each chunk stand in the file; brought up to date while they come. */
  received: number[];
  onReceived(): void;
}

/**
 * Brings what is missing to its place, and asks for the rest as often as the connection breaks. Other failures end
 * all.
 */
export async function downloadChunks({ url, file, chunks, parallel, received, onReceived }: Run) {
  const run = new AbortController();

  async function download({ index, start, end }: Chunk): Promise<void> {
    let at = start + (received[index] ?? 0);
    while (at < end) {
      run.signal.throwIfAborted();
      const from = at;
      const arrived = (bytes: number) => {
        at = from + bytes;
        received[index] = at - start;
        onReceived();
      };
      arrived(await fetchRange(file, { url, start: from, end, onReceived: arrived, signal: run.signal }));
      if (at < end) await networkReturns(run.signal);
    }
  }

  // All lanes take from the same list.
  const remaining = chunks.values();
  const lanes = Array.from({ length: parallel }, async () => {
    for (const chunk of remaining) await download(chunk);
  });
  try {
    await Promise.all(lanes);
  } catch (error) {
    run.abort();
    await Promise.allSettled(lanes);
    throw error;
  }
}

async function networkReturns(signal: AbortSignal): Promise<void> {
  while (!signal.aborted && (await checkConnectivity()) === 'none') await sleep(2000);
  await sleep(300);
}
