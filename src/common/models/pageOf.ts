import { flag, type Kind, listOf, model, number, orEmpty, text } from './model.ts';

/** One page of a list, as all services answer it; what else stands there nobody reads. A missing one is empty. */
export function pageOf<T>(kind: Kind<T>) {
  const items = listOf(kind);
  const list: Kind<T[]> = { ...items, read: (value) => items.read(value) ?? [] };
  return orEmpty(model('Page', { total: text, pages: number, hasNextPage: flag, list }));
}
