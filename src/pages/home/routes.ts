import type { PageCode } from '#kv_component_library/navigation/Pages.ts';

export const routes = {
  '/home_select_route': (): PageCode => import('./freightRoutes/HomeSelectRoutePage.tsx'),
  '/big_map_view': (): PageCode => import('./bigMap/BigMapPage.tsx'),
};
