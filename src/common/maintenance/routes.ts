import type { PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { Maintenance } from './showMaintenancePage.ts';

export const routes = {
  '/maintenance': (): PageCode<Maintenance> => import('./MaintenancePage.tsx'),
};
