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

/** Draws all open routes on each other; only the topmost can be touched. */
export const NavigatorView = observer(function NavigatorView() {
  useEffect(() => {
    // On a desktop, Escape is the back key of dialogs.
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
      // Also while another route still slides away above: the second half of a double tap must not go through.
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

  // Who uses a keyboard or a screen reader goes on where something has opened or closed, or in the field that
  // the page is about.
  useEffect(() => {
    const { current } = layer;
    if (!isUsable || !current || current.contains(document.activeElement)) return;
    // A selection that has gone with its page costs browsers a search through the whole document in each frame.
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
      {/* The place of the app's own keyboard: above the page, below what opens later. */}
      <div />
    </RouteContext>
  );
}

/** A page that can't be drawn says so and can be begun anew; a dialog closes. */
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
