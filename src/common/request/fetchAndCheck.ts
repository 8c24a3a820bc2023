import type { AppliedCheck } from './pollUntilKnown.ts';
import type { ApiResponse } from './request.ts';

/**
 * For changes that one question finds out about: whether what it brings is as it has to be afterwards; null where it
 * tells nothing of that.
 */
export const fetchAndCheck =
  <T>(ask: () => Promise<ApiResponse<T> | null>, isAsWanted: (data: T) => boolean | null): AppliedCheck =>
  async () => {
    const answer = await ask();
    return answer?.ok ? isAsWanted(answer.data) : null;
  };
