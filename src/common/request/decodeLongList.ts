import type { Kind } from '#common/models/model.ts';
import { decodeJson } from './decodeJson.ts';
import { findAllEntries, findEntries } from './findEntries.ts';
import { type EntryBytes, LongList } from './LongList.ts';

/** Bytes: enough for what stands around the list, and for a screenful of entries. */
const pieceSize = 16_384;

/**
 * Like `decodeJson`, for a page with thousands of entries: `data.list` shows the first of them at once, while a
 * worker looks where the others stand.
 */
export async function decodeLongList(answer: Blob): Promise<unknown> {
  const bytes = new Uint8Array(await answer.slice(0, pieceSize).arrayBuffer());
  const first = findEntries(bytes);
  if (!first) return decodeJson(await answer.text());
  const { start, end, places } = first;
  const tail = end === undefined ? await answer.slice(-pieceSize).text() : '';
  const after = end === undefined ? tail.slice(tail.lastIndexOf('}]') + 1) : await answer.slice(end).text();
  const before = new TextDecoder().decode(bytes.subarray(0, start));
  const envelope = decodeJson(before + after) as { data: { list: unknown } };

  const list = new LongList({ bytes, places }, end !== undefined);
  envelope.data.list = list;
  if (!list.isComplete) {
    // Where no worker starts, as without a network, users would rather wait for a moment than miss entries.
    const all = askWorker(answer)
      .catch(() => findAllEntries(answer))
      .then((found) => list.complete(found));
    if (list.length === 0) await all;
  }
  return envelope;
}

async function askWorker(answer: Blob): Promise<EntryBytes> {
  const worker = new Worker(new URL('./longListWorker.ts', import.meta.url), { type: 'module' });
  try {
    return await new Promise<EntryBytes>((resolve, reject) => {
      worker.onmessage = ({ data }) => resolve(data);
      worker.onerror = reject;
      worker.postMessage(answer);
    });
  } finally {
    worker.terminate();
  }
}

/** Such a list; a missing one is null. */
export const longListOf = <T>(kind: Kind<T>): Kind<LongList<T> | null> => ({
  read(list) {
    if (list == null) return null;
    if (list instanceof LongList) return list.as(kind);
    throw new TypeError('a long list was expected');
  },
});
