import type { RouteRow } from '#kv_component_library/Navigator.ts';

export const routes: RouteRow[] = [{ name: '/employees', page: () => import('./EmployeesPage.tsx') }];
