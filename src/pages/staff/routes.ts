import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';

export const routes = {
  '/employees': (): LazyPage => import('./EmployeesPage.tsx'),
};
