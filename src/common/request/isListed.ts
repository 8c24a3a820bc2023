import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import type { ApiResponse } from './request.ts';
import { withoutErrorToast } from './withoutErrorToast.ts';

/** More than there are in any list in which something is looked for. */
const maxPages = 20;

/**
 * Whether a service's list has such an entry; null when that can't be known. Tells what has become of a change to
 * which no answer came.
 */
export async function isListed<T>(
  load: (page: PageParams) => Promise<ApiResponse<{ list: T[]; received: number }> | null>,
  matches: (entry: T) => boolean,
): Promise<boolean | null> {
  for (let pageNum = 1; pageNum <= maxPages; pageNum++) {
    const response = await withoutErrorToast(() => load({ pageNum, pageSize: 100 }));
    if (!response?.ok) return null;
    if (response.data.list.some(matches)) return true;
    if (response.data.received === 0) return false;
  }
  return null;
}
