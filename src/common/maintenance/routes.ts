import type { RouteRow } from '#kv_component_library/Navigator.ts';

export const routes: RouteRow[] = [{ name: '/maintenance', page: () => import('./MaintenancePage.tsx') }];
