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
 * Makes a page of a component: it follows what it reads, and each opening gets controllers of its own. `tags` is what
 * it tells or changes and none of them asks for: whatever shows that is asked anew when the page closes.
 */
export function page<Of extends Route>(
  component: FunctionComponent,
  controllers: readonly ControllerClass<object, Of>[] = [],
  tags?: QueryTags,
): Page<Of> {
  return Object.assign(observer(component), { controllers, tags });
}

/**
 * The route in which a view stands. With the page's name (`useRoute<'/chat'>()`) it has its arguments; a dialog says
 * what it answers (`useRoute<boolean>()`).
 */
export function useRoute(): Route;
export function useRoute<Name extends PageName>(): PageRoute<Name>;
export function useRoute<Result>(): Route<Result>;
export function useRoute(): Route {
  const route = useContext(RouteContext);
  if (!route) throw new Error('This view has no route.');
  return route;
}

/** The controller of that class of the view's own page, of one below it, or of the app. */
export function useController<T extends object>(Class: ControllerClass<T>): T {
  const route = useContext(RouteContext);
  const [controller] = useState(() => untracked(() => appNavigator.findController(Class, route)));
  if (!controller) throw new Error(`No open page has registered ${Class.name}.`);
  return controller;
}

/** Gives a page's back presses (the header's arrow too) to `onBack` while nothing lies on the page. */
export function useBackInterceptor(onBack: () => void): void {
  const route = useRoute();
  const intercept = useEffectEvent(onBack);
  useEffect(() => appNavigator.interceptBack(() => intercept(), route), [route]);
}
