import { flag, type Kind, listOf, model, number, type Of, text } from './model.ts';

/** One page of a list, as all services answer it; what else stands there nobody reads. A missing one is empty. */
export function pageOf<T>(kind: Kind<T>) {
  const Page = model('Page', { total: text, pages: number, hasNextPage: flag, list: listOf(kind) });
  const read = (value: unknown): Omit<Of<typeof Page>, 'list'> & { list: T[]; received: number } => {
    const page = Page.read(value ?? {});
    const { list } = Object(value) as { list?: unknown };
    // Entries that can't be read are left out, but a page that came full isn't the last one.
    return { ...page, list: page.list ?? [], received: Array.isArray(list) ? list.length : 0 };
  };
  return { read };
}
