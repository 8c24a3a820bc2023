/**
 * Returns one page of a list in the platform's format. A page has at most `most` entries, even if more are
 * requested; the response's `pageSize` contains the actual limit.
 */
export function page<T>(records: T[], params: { pageNum?: unknown; pageSize?: unknown }, most = 100) {
  const pageNum = wholeNumber(params.pageNum, 1);
  const pageSize = Math.min(wholeNumber(params.pageSize, 10), most);
  const pages = Math.ceil(records.length / pageSize);
  const start = (pageNum - 1) * pageSize;
  const list = records.slice(start, start + pageSize);
  // Up to eight page numbers around the current one.
  const firstNumber = Math.max(1, Math.min(pageNum - 4, pages - 7));
  const numbers = Array.from({ length: Math.min(8, pages) }, (_, index) => firstNumber + index);
  return {
    total: String(records.length),
    startRow: String(list.length && start + 1),
    endRow: String(list.length && start + list.length),
    pageNum,
    pageSize,
    pages,
    size: list.length,
    prePage: pageNum - 1,
    nextPage: pageNum < pages ? pageNum + 1 : 0,
    navigatePages: 8,
    navigateFirstPage: numbers.at(0) ?? 0,
    navigateLastPage: numbers.at(-1) ?? 0,
    navigatepageNums: numbers,
    isFirstPage: pageNum === 1,
    isLastPage: pageNum >= pages,
    hasPreviousPage: pageNum > 1,
    hasNextPage: pageNum < pages,
    list,
  };
}

function wholeNumber(value: unknown, otherwise: number) {
  const number = Math.trunc(Number(value));
  return number > 0 ? number : otherwise;
}
