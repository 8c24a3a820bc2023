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
  /** How much of a chunk has arrived; nothing any more when its connection broke. */
  onReceived(chunk: Chunk, bytes: number): void;
  onCompleted(chunk: Chunk): Promise<void>;
}

/** Brings the chunks to their places. Broken ones begin anew, as often as it takes; other failures end all. */
export async function downloadChunks({ url, file, chunks, parallel, onReceived, onCompleted }: Run) {
  const run = new AbortController();

  async function download(chunk: Chunk): Promise<void> {
    run.signal.throwIfAborted();
    const received = (bytes: number) => onReceived(chunk, bytes);
    while (!(await fetchRange(file, { ...chunk, url, onReceived: received, signal: run.signal }))) {
      received(0);
      await networkReturns(run.signal);
      run.signal.throwIfAborted();
    }
    await onCompleted(chunk);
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
