import type { AppliedCheck } from './pollUntilKnown.ts';
import type { ApiResponse } from './request.ts';

/**
 * For changes that one question finds out about: whether what it brings is as it has to be afterwards; null where it
 * tells nothing of that.
 */
export const fetchAndCheck =
  <T>(fetcher: () => Promise<ApiResponse<T> | null>, isApplied: (data: T) => boolean | null): AppliedCheck =>
  async () => {
    const response = await fetcher();
    return response?.ok ? isApplied(response.data) : null;
  };
