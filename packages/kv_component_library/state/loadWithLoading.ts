import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import type { Query } from './Query.ts';

/**
 * Loads a query while the loading box is shown, and shows an error if that fails. Returns whether the user
 * can continue.
 */
export async function loadWithLoading<Args extends unknown[]>(
  route: Pick<Route, 'isOnTop'>,
  query: Query<unknown, Args>,
  errorMessage: string,
  ...args: Args
): Promise<boolean> {
  const isLoaded = await fetchWithLoading(route, () => query.load(...args));
  if (isLoaded === false) query.showError(errorMessage);
  return isLoaded === true;
}
