import { type Codec, flag, listOf, model, number, required, text } from './model.ts';

/** One page of a list, as all services answer it; what else stands there nobody reads. */
export function pageOf<T>(codec: Codec<T>) {
  const Page = model('Page', {
    total: text,
    pageNum: number,
    pageSize: number,
    pages: number,
    hasNextPage: flag,
    list: required(listOf(codec)),
  });
  return {
    read(value: unknown) {
      const page = Page.read(value ?? {});
      const sent: unknown[] | null | undefined = Object(value).list;
      const { total, pageNum, pageSize, pages } = page;
      const before = ((pageNum ?? 1) - 1) * (pageSize ?? 0);
      // A page behind the last one has none, whatever the whole list has.
      const hasEntries = Number(total) > before || Number(pages) > (pageNum ?? 1);
      if (!sent && hasEntries) throw new TypeError('Page: entries were announced, but there is no list');
      // Entries that can't be read are left out, but a page that came full isn't the last one.
      return { ...page, received: sent?.length ?? 0 };
    },
  };
}
