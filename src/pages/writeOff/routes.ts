import type { RouteRow } from '#kv_component_library/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/writeOffPage', page: () => import('./WriteOffPage.tsx') },
  { name: '/qrScanView', page: () => import('./QrScanView.tsx') },
];
