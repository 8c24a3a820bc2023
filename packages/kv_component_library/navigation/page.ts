import { untracked } from 'mobx';
import { observer } from 'mobx-react-lite';
import {
  createContext,
  type FunctionComponent,
  useContext,
  useEffect,
  useEffectEvent,
  useState,
} from 'react';
import type { QueryTags } from '#kv_component_library/state/BaseQuery.ts';
import { appNavigator } from './Navigator.ts';
import type { Page, PageName, PageRoute } from './Pages.ts';
import type { ControllerClass, Route } from './Route.ts';

export const RouteContext = createContext<Route | undefined>(undefined);

/**
 * Creates a page from a component. It observes the MobX state that it reads, and gets new controllers each
 * time it opens. `tags` names data that the page changes or shows without having a query for it. When the
 * page closes, queries with these tags are refetched.
 */
export function page<Of extends Route>(
  component: FunctionComponent,
  controllers: readonly ControllerClass<object, Of>[] = [],
  tags?: QueryTags,
): Page<Of> {
  return Object.assign(observer(component), { controllers, tags });
}

/**
 * Returns the route that contains this component. A page passes its name to get typed arguments
 * (`useRoute<'/chat'>()`), a dialog the type of its result (`useRoute<boolean>()`).
 */
export function useRoute(): Route;
export function useRoute<Name extends PageName>(): PageRoute<Name>;
export function useRoute<Result>(): Route<Result>;
export function useRoute(): Route {
  const route = useContext(RouteContext);
  if (!route) throw new Error('This view has no route.');
  return route;
}

/** Returns the nearest controller of this class: on the current page, on the pages below it, or app-wide. */
export function useController<T extends object>(Class: ControllerClass<T>): T {
  const route = useContext(RouteContext);
  const [controller] = useState(() => untracked(() => appNavigator.findController(Class, route)));
  if (!controller) throw new Error(`No open page has registered ${Class.name}.`);
  return controller;
}

/**
 * Calls `onBack` instead of closing the page when the user presses back, including the arrow in the header.
 * Only while the page is on top.
 */
export function useBackInterceptor(onBack: () => void): void {
  const route = useRoute();
  const intercept = useEffectEvent(onBack);
  useEffect(() => appNavigator.interceptBack(() => intercept(), route), [route]);
}
