import { useRef } from 'react';

/**
 * Returns a function that checks, after saving, whether the form still contains what was saved. If the user
 * went back meanwhile and continued to type, the form should stay open.
 */
export function useIsUnchanged(entered: string): () => boolean {
  const newest = useRef(entered);
  newest.current = entered;
  return () => newest.current === entered;
}
