import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/setting', page: () => import('./SettingPage.tsx') },
  { name: '/my_contracts_view', page: () => import('./MyContractsView.tsx') },
  { name: '/permission_setting_view', page: () => import('./PermissionSettingView.tsx') },
  { name: '/about_cargo_owner_view', page: () => import('./AboutCargoOwnerView.tsx') },
  { name: '/qualification_list', page: () => import('./QualificationListPage.tsx') },
  { name: '/account_cancellation_view', page: () => import('./AccountCancellationView.tsx') },
];
