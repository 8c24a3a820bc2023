import { flag, type Kind, listOf, model, nested, number, text } from './model.ts';

/** One page of a list, as all services answer it; what else stands there nobody reads. */
export const pageOf = <T>(kind: Kind<T>) =>
  nested(model('Page', { total: text, pages: number, hasNextPage: flag, list: listOf(kind) }));
