/*
 * Maps paths to pages, whose modules are imported only when an entry is called; the types state
 * the parameters of each page.
 */
import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { HistoryOrderItem } from './models.ts';

/**
 * Two of the paths open the same detail page with the same parameter.
 */
export const routes = {
  '/history_order': (): LazyPage => import('./HistoryOrderPage.tsx'),
  '/history_order_show': (): LazyPage<{ data: HistoryOrderItem }> => import('./HistoryOrderShowPage.tsx'),
  '/order_detail': (): LazyPage<{ orderId: string | null }> => import('./OrderDetailPage.tsx'),
  '/mallGoodsDetailsPage': (): LazyPage<{ orderId: string | null }> => import('./OrderDetailPage.tsx'),
  '/target_order_view': (): LazyPage => import('./waybills/AdvanceWaybillPage.tsx'),
};
