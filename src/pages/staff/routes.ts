import type { PageCode } from '#kv_component_library/navigation/Pages.ts';

export const routes = {
  '/employees': (): PageCode => import('./EmployeesPage.tsx'),
};
