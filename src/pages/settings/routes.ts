import type { PageCode } from '#kv_component_library/navigation/Pages.ts';

export const routes = {
  '/setting': (): PageCode => import('./SettingPage.tsx'),
  '/my_contracts_view': (): PageCode => import('./MyContractsView.tsx'),
  '/permission_setting_view': (): PageCode => import('./PermissionSettingView.tsx'),
  '/about_cargo_owner_view': (): PageCode => import('./AboutCargoOwnerView.tsx'),
  '/qualification_list': (): PageCode => import('./QualificationListPage.tsx'),
  '/account_cancellation_view': (): PageCode => import('./AccountCancellationView.tsx'),
};
