import { observable, reaction, runInAction } from 'mobx';
import { useEffect } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { setStatusBarIcons } from '#native/screen.ts';

/** What is open and has a dark upper edge: pages, tabs, and viewers that cover a page. */
const darkPages = observable.set<Route>([], { deep: false });

reaction(
  () => [...darkPages].some((page) => page.isCurrentPage || page.isOnTop),
  (isDark) => void setStatusBarIcons(isDark ? 'light' : 'dark'),
);

/** Keeps the signs in the status bar light while this page is in sight; answers how to end that. */
export function lightenStatusBar(page: Route): () => void {
  runInAction(() => darkPages.add(page));
  return () => runInAction(() => darkPages.delete(page));
}

/** For a page with a dark head, or a viewer on black; `isDark` is false where the head is scrolled away. */
export function useLightStatusBar(isDark = true): void {
  const page = useRoute();
  useEffect(() => (isDark ? lightenStatusBar(page) : undefined), [page, isDark]);
}
