import type { AppliedCheck } from './pollUntilKnown.ts';
import type { ApiResponse } from './request.ts';

/**
 * For changes that a single request can check. `isApplied` decides from the fetched data whether the change
 * was applied, or returns 'unknown'.
 */
export const fetchAndCheck =
  <T>(
    fetcher: () => Promise<ApiResponse<T> | null>,
    isApplied: (data: T) => boolean | 'unknown',
  ): AppliedCheck =>
  async () => {
    const response = await fetcher();
    const result = response?.ok ? isApplied(response.data) : 'unknown';
    if (result === 'unknown') return 'unknown';
    return result ? 'applied' : 'notApplied';
  };
