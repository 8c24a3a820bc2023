import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/history_order', page: () => import('./HistoryOrderPage.tsx') },
  { name: '/history_order_show', page: () => import('./HistoryOrderShowPage.tsx') },
  { name: '/order_detail', page: () => import('./OrderDetailPage.tsx') },
  { name: '/mallGoodsDetailsPage', page: () => import('./OrderDetailPage.tsx') },
  { name: '/target_order_view', page: () => import('./waybills/AdvanceWaybillPage.tsx') },
];
