import type { Kind } from '#common/models/model.ts';
import { decodeJson } from './decodeJson.ts';

const opening = '"list":[';

/** Strings are matched as a whole, so that brackets inside them don't count. */
const stringsAndBrackets = /"[^"\\]*(?:\\.[^"\\]*)*"|[{}]/g;

/**
 * Like `decodeJson`, for a page with thousands of entries: each is decoded only when it is asked for, once and in
 * their order.
 */
export function decodeLongList(text: string): unknown {
  const start = text.indexOf(opening) + opening.length;
  const end = text.lastIndexOf('}]') + 1;
  if (start < opening.length || end < start) return decodeJson(text);
  const answer = decodeJson(text.slice(0, start) + text.slice(end)) as { data: { list: Iterable<unknown> } };
  answer.data.list = entries(text.slice(start, end));
  return answer;
}

function* entries(text: string): Generator<unknown> {
  let depth = 0;
  let start = 0;
  for (const { 0: mark, index } of text.matchAll(stringsAndBrackets)) {
    if (mark === '{' && depth++ === 0) start = index;
    if (mark === '}' && --depth === 0) yield decodeJson(text.slice(start, index + 1));
  }
}

/** The entries of such a list; each is read when its turn comes. */
export const entriesOf = <T>(kind: Kind<T>): Kind<Iterable<T>> => ({
  *read(list) {
    for (const entry of (list ?? []) as Iterable<unknown>) yield kind.read(entry);
  },
});
