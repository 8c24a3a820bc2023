import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { Maintenance } from './showMaintenancePage.ts';

export const routes = {
  '/maintenance': (): LazyPage<Maintenance> => import('./MaintenancePage.tsx'),
};
