/**
 * Wraps a fetcher that can be called again before it has finished (another filter, tab or search text). Only
 * the latest call gets its response. Older ones get 'outdated'.
 */
export function takeLatest<Args extends unknown[], T>(fetcher: (...args: Args) => Promise<T>) {
  let newest = 0;
  return async (...args: Args): Promise<T | 'outdated'> => {
    const own = ++newest;
    const response = await fetcher(...args);
    return own === newest ? response : 'outdated';
  };
}
