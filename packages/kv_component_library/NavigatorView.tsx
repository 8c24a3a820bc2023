/*
 * Draws each layer of `appNavigator` in order, wrapped in the context of its own route, so that a
 * view can find the route it belongs to. Layers other than `top` are inert.
 */
import { observer } from 'mobx-react-lite';
import { appNavigator } from './Navigator.ts';
import styles from './NavigatorView.module.css';
import { RouteContext } from './page.ts';

/** Draws all open routes on each other; only the topmost can be touched. */
export const NavigatorView = observer(function NavigatorView() {
  const { layers, stack, top } = appNavigator;
  const open = layers.map((route) => stack.includes(route));
  const lastPage = layers.findLastIndex((route, i) => route.isPage && open[i]);
  const lastOpen = open.lastIndexOf(true);
  return layers.map((route, i) => {
    // A closed route counts as leaving only above the last open one. With layers open, closed,
    // open, the middle one stays 'open', unless a later open page covers it.
    const state = i < lastPage ? 'covered' : open[i] || i < lastOpen ? 'open' : 'leaving';
    return (
      <RouteContext key={route.key} value={route}>
        <div
          className={`${route.isPage ? styles.page : styles.popup} ${styles[state]}`}
          inert={route !== top}
          data-route={route.name}
        >
          {route.view}
        </div>
      </RouteContext>
    );
  });
});
