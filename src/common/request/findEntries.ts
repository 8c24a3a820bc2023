import type { EntryBytes } from './LongList.ts';

const opening = /"list"\s*:\s*\[/;
const [quote, backslash, open, close, endOfList] = [...'"\\{}]'].map((sign) => sign.charCodeAt(0));

/** Where the entries of an answer's `data.list` stand in its bytes. */
export interface Entries {
  /** Of each entry its start and its end, one after the other. */
  places: Uint32Array<ArrayBuffer>;
  /** Of the whole list, without its brackets; the end is undefined when the bytes are over before it. */
  start: number;
  end?: number;
}

/** Finds the entries of a list without reading them; undefined without such a list. */
export function findEntries(bytes: Uint8Array): Entries | undefined {
  // What stands before the list is short.
  const head = new TextDecoder('latin1').decode(bytes.subarray(0, 16_384));
  const found = opening.exec(head);
  if (!found) return undefined;
  const start = found.index + found[0].length;
  const places: number[] = [];
  let depth = 0;
  let isText = false;
  for (let at = start; at < bytes.length; at++) {
    const byte = bytes[at];
    if (isText) {
      if (byte === backslash) at++;
      else if (byte === quote) isText = false;
    } else if (byte === quote) {
      isText = true;
    } else if (byte === open) {
      if (depth++ === 0) places.push(at);
    } else if (byte === close) {
      if (--depth === 0) places.push(at + 1);
    } else if (byte === endOfList && depth === 0) {
      return { places: Uint32Array.from(places), start, end: at };
    }
  }
  return { places: Uint32Array.from(places), start };
}

/** All entries of an answer, however long it is: a matter for a worker. */
export async function findAllEntries(answer: Blob): Promise<EntryBytes> {
  const bytes = new Uint8Array(await answer.arrayBuffer());
  return { bytes, places: findEntries(bytes)?.places ?? new Uint32Array() };
}
