import type { Kind } from '#common/models/model.ts';
import { decodeJson } from './decodeJson.ts';

const opening = '"list":[';
/** Bytes: enough for what stands around the list, and for a screenful of entries. */
const pieceSize = 16_384;

/** Strings are matched as a whole, so that brackets inside them don't count; the last one may be cut off. */
const stringsAndBrackets = /"[^"\\]*(?:\\.[^"\\]*)*(?:"|\\?$)|[{}]/g;

/**
 * Like `decodeJson`, for a page with thousands of entries: `list` brings them piece by piece, so that the first
 * can be shown while the others are still being read.
 */
export async function decodeLongList(answer: Blob): Promise<unknown> {
  const head = await answer.slice(0, pieceSize).text();
  const tail = await answer.slice(-pieceSize).text();
  const before = head.slice(0, head.indexOf(opening) + opening.length);
  const after = tail.slice(tail.lastIndexOf('}]') + 1);
  if (before.length < opening.length || after === tail) return decodeJson(await answer.text());
  const envelope = decodeJson(before + after) as { data: { list: AsyncIterable<unknown[]> } };
  envelope.data.list = pieces(answer.slice(sizeOf(before), answer.size - sizeOf(after)));
  return envelope;
}

const sizeOf = (text: string) => new TextEncoder().encode(text).length;

async function* pieces(list: Blob): AsyncGenerator<unknown[]> {
  const decoder = new TextDecoder();
  let text = '';
  for (let at = 0; at < list.size; at += pieceSize) {
    const piece = await list.slice(at, at + pieceSize).arrayBuffer();
    text += decoder.decode(piece, { stream: true });
    const end = endOfLastEntry(text);
    if (end === 0) continue;
    // A comma may be left from the entry before.
    yield decodeJson(`[${text.slice(text.indexOf('{'), end)}]`) as unknown[];
    text = text.slice(end);
  }
}

function endOfLastEntry(text: string): number {
  let depth = 0;
  let end = 0;
  for (const { 0: mark, index } of text.matchAll(stringsAndBrackets)) {
    if (mark === '{') depth++;
    if (mark === '}' && --depth === 0) end = index + 1;
  }
  return end;
}

/** The pieces of such a list. */
export const piecesOf = <T>(kind: Kind<T>): Kind<AsyncIterable<T[]>> => ({
  async *read(list) {
    // A short list has come whole.
    const pieces = Array.isArray(list) ? [list] : ((list ?? []) as AsyncIterable<unknown[]>);
    for await (const piece of pieces) yield piece.map(kind.read);
  },
});
