import { anything, type Kind } from '#common/models/model.ts';
import { decodeJson } from './decodeJson.ts';
import { LongList } from './LongList.ts';
import type { TakenApart } from './longListWorker.ts';

/**
 * Like `decodeJson`, for a page with thousands of entries: a worker looks where each stands, and `data.list` reads
 * those that are shown.
 */
export async function decodeLongList(answer: Blob): Promise<unknown> {
  const worker = new Worker(new URL('./longListWorker.ts', import.meta.url), { type: 'module' });
  try {
    return joinAnswer(
      await new Promise<TakenApart>((resolve, reject) => {
        worker.onmessage = ({ data }) => resolve(data);
        worker.onerror = () => reject(new Error('The answer could not be taken apart.'));
        worker.postMessage(answer);
      }),
    );
  } finally {
    worker.terminate();
  }
}

export function joinAnswer({ bytes, entries }: TakenApart): unknown {
  const all = new Uint8Array(bytes);
  const textOf = (from: number, to?: number) => new TextDecoder().decode(all.subarray(from, to));
  if (!entries) return decodeJson(textOf(0));
  const { places, start, end } = entries;
  const envelope = decodeJson(textOf(0, start) + textOf(end)) as { data: { list: unknown } };
  envelope.data.list = new LongList(all, places, anything);
  return envelope;
}

/** Such a list; a missing one is null. */
export const longListOf = <T>(kind: Kind<T>): Kind<LongList<T> | null> => ({
  read(list) {
    if (list == null) return null;
    if (list instanceof LongList) return list.as(kind);
    throw new TypeError('a long list was expected');
  },
});
