import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/addressBookListPage', page: () => import('./AddressBookListPage.tsx') },
  { name: '/addressBookSavePage', page: () => import('./AddressBookSavePage.tsx') },
  { name: '/send_choose_address', page: () => import('./SendChooseAddressPage.tsx') },
  { name: '/send_search_address', page: () => import('./SendSearchAddressPage.tsx') },
];
