import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/newReleaseMarketingView', page: () => import('./releases/NewReleaseMarketingPage.tsx') },
  { name: '/releaseMarketRecordsNewView', page: () => import('./releases/ReleaseMarketRecordsPage.tsx') },
  { name: '/release_market_records', page: () => import('./bargains/BargainRecordsPage.tsx') },
];
