import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import type { Query } from './Query.ts';

/** Asks as `askFirst` does, and tells a refusal. Answers whether the user can go on. */
export async function loadWithLoading<Args extends unknown[]>(
  route: Pick<Route, 'isOnTop'>,
  thing: Query<unknown, Args>,
  refusal: string,
  ...args: Args
): Promise<boolean> {
  const isKnown = await fetchWithLoading(route, () => thing.load(...args));
  if (isKnown === false) thing.showError(refusal);
  return isKnown === true;
}
