import { type Entries, findEntries } from './findEntries.ts';

/** The answer's bytes, and where its list has which entries. */
export interface TakenApart {
  bytes: ArrayBuffer;
  entries?: Entries;
}

self.onmessage = async ({ data }: MessageEvent<Blob>) => {
  const bytes = await data.arrayBuffer();
  const entries = findEntries(new Uint8Array(bytes));
  const message: TakenApart = { bytes, entries };
  postMessage(message, { transfer: entries ? [bytes, entries.places.buffer] : [bytes] });
};
