import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import type { ChangeOutcome } from './pollUntilKnown.ts';
import type { ApiResponse } from './request.ts';
import { withoutErrorToast } from './withoutErrorToast.ts';

/** Maximum number of pages to search. No list has more. */
const maxPages = 20;

type LoadPage<T> = (page: PageParams) => Promise<ApiResponse<{ list: T[]; received: number }> | null>;

/** For changes that add an entry to a list or edit one: applied if the list has a matching entry. */
export const checkListed =
  <T>(load: LoadPage<T>, matches: (entry: T) => boolean) =>
  (): Promise<ChangeOutcome> =>
    searchPages(load, matches, { found: 'applied', notFound: 'notApplied' });

/** For changes that remove an entry from a list: applied if the list has no matching entry. */
export const checkNotListed =
  <T>(load: LoadPage<T>, matches: (entry: T) => boolean) =>
  (): Promise<ChangeOutcome> =>
    searchPages(load, matches, { found: 'notApplied', notFound: 'applied' });

async function searchPages<T>(
  load: LoadPage<T>,
  matches: (entry: T) => boolean,
  outcomes: Record<'found' | 'notFound', ChangeOutcome>,
): Promise<ChangeOutcome> {
  for (let pageNum = 1; pageNum <= maxPages; pageNum++) {
    const response = await withoutErrorToast(() => load({ pageNum, pageSize: 100 }));
    if (!response?.ok) return 'unknown';
    if (response.data.list.some(matches)) return outcomes.found;
    if (response.data.received === 0) return outcomes.notFound;
  }
  return 'unknown';
}
