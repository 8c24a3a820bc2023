import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';

export const routes = {
  '/home_select_route': (): LazyPage => import('./freightRoutes/HomeSelectRoutePage.tsx'),
  '/big_map_view': (): LazyPage => import('./bigMap/BigMapPage.tsx'),
};
