import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/home_select_route', page: () => import('./routes/HomeSelectRoutePage.tsx') },
  { name: '/big_map_view', page: () => import('./bigMap/BigMapPage.tsx') },
];
