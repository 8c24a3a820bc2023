import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { isComposing } from '#kv_component_library/fields/isComposing.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { FailedNotice } from '#kv_ui/FailedNotice.tsx';
import { ErrorBoundary } from './ErrorBoundary.tsx';
import { appNavigator } from './Navigator.ts';
import styles from './NavigatorView.module.css';
import { RouteContext } from './page.ts';
import type { Route } from './Route.ts';

/** Renders all open routes on top of each other. Only the topmost reacts to input. */
export const NavigatorView = observer(function NavigatorView() {
  useEffect(() => {
    // On a desktop, Escape closes dialogs like the back key.
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key === 'Escape' && !isComposing(event) && !appNavigator.top?.isPage) appNavigator.back();
    };
    addEventListener('keydown', onKeyDown);
    return () => removeEventListener('keydown', onKeyDown);
  }, []);

  const { layers, stack } = appNavigator;
  const open = layers.map((route) => stack.includes(route));
  const lastPage = layers.findLastIndex((route, i) => route.isPage && open[i]);
  const lastOpen = open.lastIndexOf(true);
  return layers.map((route, i) => (
    <Layer
      key={route.key}
      route={route}
      state={i < lastPage ? 'covered' : open[i] || i < lastOpen ? 'open' : 'leaving'}
      // Not while another route is closing above, so that the second half of a double tap doesn't hit the
      // route below.
      isUsable={open[i] === true && i === layers.length - 1}
    />
  ));
});

interface LayerProps {
  route: Route;
  state: 'covered' | 'open' | 'leaving';
  isUsable: boolean;
}

function Layer({ route, state, isUsable }: LayerProps) {
  const layer = useRef<HTMLDivElement>(null);

  // After a route has opened or closed, move the focus to the route that is now on top, or to its main field.
  // Users of keyboards and screen readers continue there.
  useEffect(() => {
    const { current } = layer;
    if (!isUsable || !current || current.contains(document.activeElement)) return;
    // If a selection remains after its page was removed, browsers search the whole document for it in each
    // frame.
    getSelection()?.removeAllRanges();
    const field = current.querySelector<HTMLElement>('[data-autofocus]');
    (field ?? current).focus({ preventScroll: true });
  }, [isUsable]);

  const Box = route.isPage ? 'main' : 'div';
  return (
    <RouteContext value={route}>
      <Box
        ref={layer}
        tabIndex={-1}
        className={`${styles.layer} ${route.isPage ? styles.page : ''} ${styles[state] ?? ''}`}
        inert={!isUsable}
        data-route={route.name}
      >
        <Content route={route} />
      </Box>
      {/* The app's own keyboard is rendered here: above the page, but below routes that open later. */}
      <div />
    </RouteContext>
  );
}

/** If a page fails to render, shows an error and lets the user restart the page. A dialog closes instead. */
function Content({ route }: { route: Route }) {
  const notice = (
    <>
      <PageHeader />
      <FailedNotice onRetry={() => appNavigator.remount(route)} />
    </>
  );
  const close = () => {
    route.close();
    showToast('打开失败，请稍后重试');
  };
  return (
    <ErrorBoundary
      pageName={route.name}
      notice={route.isPage && notice}
      onError={route.isPage ? undefined : close}
    >
      {route.view}
    </ErrorBoundary>
  );
}
