/**
 * Wraps a question that can be asked again before it is answered (another filter, tab or search word): only the
 * newest call gets its answer, the older ones get "outdated".
 */
export function takeLatest<Args extends unknown[], T>(ask: (...args: Args) => Promise<T>) {
  let newest = 0;
  return async (...args: Args): Promise<T | 'outdated'> => {
    const own = ++newest;
    const answer = await ask(...args);
    return own === newest ? answer : 'outdated';
  };
}
