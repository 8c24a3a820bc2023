import { flag, type Kind, listOf, model, number, type Of, required, text } from './model.ts';

/** One page of a list, as all services answer it; what else stands there nobody reads. */
export function pageOf<T>(kind: Kind<T>) {
  const Page = model('Page', { total: text, pages: number, hasNextPage: flag, list: required(listOf(kind)) });
  const read = (value: unknown): Of<typeof Page> & { received: number } => {
    const page = Page.read(value);
    // Entries that can't be read are left out, but a page that came full isn't the last one.
    return { ...page, received: (value as { list: unknown[] }).list.length };
  };
  return { read };
}
