import { useRef } from 'react';

/**
 * Tells, once what was entered has been stored, whether it still stands there: who has gone back meanwhile and typed
 * on isn't done yet, and keeps the form.
 */
export function useIsUnchanged(entered: string): () => boolean {
  const newest = useRef(entered);
  newest.current = entered;
  return () => newest.current === entered;
}
