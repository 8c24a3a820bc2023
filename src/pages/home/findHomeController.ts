import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { HomeController } from './HomeController.ts';

/** Returns the controller of the home page below this page or sheet. Selections made there apply to the home page. */
export function findHomeController(route: Route): HomeController {
  const home = appNavigator.findController(HomeController, route);
  if (!home) throw new Error(`${route.name} needs the home below it.`);
  return home;
}
