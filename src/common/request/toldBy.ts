import type { IsDone } from './findOut.ts';
import type { Answer } from './request.ts';

/**
 * For changes that one question finds out about: whether what it brings is as it has to be afterwards; null where it
 * tells nothing of that.
 */
export const toldBy =
  <T>(ask: () => Promise<Answer<T> | null>, isAsWanted: (data: T) => boolean | null): IsDone =>
  async () => {
    const answer = await ask();
    return answer?.ok ? isAsWanted(answer.data) : null;
  };
