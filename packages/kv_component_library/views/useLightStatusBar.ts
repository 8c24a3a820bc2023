import { observable, reaction, runInAction } from 'mobx';
import { useEffect } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { setStatusBarIcons } from '#native/screen.ts';

/** Open pages, tabs and viewers that have a dark area below the status bar. */
const darkPages = observable.set<Route>([], { deep: false });

reaction(
  () => [...darkPages].some((page) => page.isCurrentPage || page.isOnTop),
  (isDark) => void setStatusBarIcons(isDark ? 'light' : 'dark'),
);

/** Keeps the status bar icons light while this page is visible. Returns a function that ends this. */
export function lightenStatusBar(page: Route): () => void {
  runInAction(() => darkPages.add(page));
  return () => runInAction(() => darkPages.delete(page));
}

/**
 * For pages with a dark header, and viewers with a black background. Set `isDark` to false while the header
 * is scrolled away.
 */
export function useLightStatusBar(isDark = true): void {
  const page = useRoute();
  useEffect(() => (isDark ? lightenStatusBar(page) : undefined), [page, isDark]);
}
