import { readToken } from '#common/session/loginState.ts';
import { sleep } from '#common/sleep.ts';

/** ms after which an answer is too old for who comes late. */
const freshness = 10_000;

/**
 * Wraps a question that the start puts `ahead`, before the page stands that wants the answer: who then asks the same
 * in the name of the same login gets that one.
 */
export function prefetchable<Question extends unknown[], T extends { ok: boolean } | null>(
  ask: (...question: Question) => Promise<T>,
) {
  let early: { name: string; answer: Promise<T> } | undefined;
  let isWanted = false;
  const nameOf = (question: Question) => JSON.stringify([readToken(), ...question]);
  const take = (...question: Question): Promise<T> => {
    const answer = early?.name === nameOf(question) ? early.answer : ask(...question);
    early = undefined;
    isWanted = true;
    return answer;
  };
  const prefetch = async (...question: Question): Promise<void> => {
    // On a slow network the page can be there first. A second answer would wait for who asks later, and be old then.
    if (isWanted) return;
    const own = { name: nameOf(question), answer: ask(...question) };
    early = own;
    const forget = () => {
      if (early === own) early = undefined;
    };
    // What has failed before anybody wants it is asked again: nobody may have seen the notice that it raised.
    void own.answer.then((answer) => answer?.ok || forget());
    await sleep(freshness);
    forget();
  };
  return Object.assign(take, { prefetch });
}
