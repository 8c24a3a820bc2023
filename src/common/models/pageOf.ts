import { type Codec, flag, listOf, model, number, required, text } from './model.ts';

/** Reads one page of a list. All services use the same format. Other fields are ignored. */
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
      // A page after the last one contains no entries, even if the list has some.
      const hasEntries = Number(total) > before || Number(pages) > (pageNum ?? 1);
      if (!sent && hasEntries) throw new TypeError('Page: entries were announced, but there is no list');
      // Includes entries that can't be read. Otherwise a full page with such an entry would look like the last one.
      return { ...page, received: sent?.length ?? 0 };
    },
  };
}
