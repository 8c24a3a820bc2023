/**
 * Wraps a question that can be asked again before it is answered (another filter, tab or search word): only the
 * newest call gets its answer, the older ones get "outdated".
 */
export function takeLatest<Args extends unknown[], T>(fetcher: (...args: Args) => Promise<T>) {
  let newest = 0;
  return async (...args: Args): Promise<T | 'outdated'> => {
    const own = ++newest;
    const response = await fetcher(...args);
    return own === newest ? response : 'outdated';
  };
}
