import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';

export const routes = {
  '/setting': (): LazyPage => import('./SettingPage.tsx'),
  '/my_contracts_view': (): LazyPage => import('./MyContractsView.tsx'),
  '/permission_setting_view': (): LazyPage => import('./PermissionSettingView.tsx'),
  '/about_cargo_owner_view': (): LazyPage => import('./AboutCargoOwnerView.tsx'),
  '/qualification_list': (): LazyPage => import('./QualificationListPage.tsx'),
  '/account_cancellation_view': (): LazyPage => import('./AccountCancellationView.tsx'),
};
