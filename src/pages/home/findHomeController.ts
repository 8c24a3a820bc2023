import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { HomeController } from './HomeController.ts';

/** The home on which a page or sheet lies: what is chosen there concerns it. */
export function findHomeController(route: Route): HomeController {
  const home = appNavigator.findController(HomeController, route);
  if (!home) throw new Error(`${route.name} needs the home below it.`);
  return home;
}
