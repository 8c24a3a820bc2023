import type { Route } from '#kv_component_library/navigation/Route.ts';
import { askFirst } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import type { Loaded } from './Loaded.ts';

/** Asks as `askFirst` does, and tells a refusal. Answers whether the user can go on. */
export async function loadFirst<Args extends unknown[]>(
  route: Pick<Route, 'isInSight'>,
  thing: Loaded<unknown, Args>,
  refusal: string,
  ...args: Args
): Promise<boolean> {
  const isKnown = await askFirst(route, () => thing.load(...args));
  if (isKnown === false) thing.tellRefusal(refusal);
  return isKnown === true;
}
