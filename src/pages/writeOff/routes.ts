import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/writeOffPage', page: () => import('./WriteOffPage.tsx') },
  { name: '/qrScanView', page: () => import('./QrScanView.tsx') },
];
