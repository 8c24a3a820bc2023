import type { PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { HistoryOrderItem } from './models.ts';

export const routes = {
  '/history_order': (): PageCode => import('./HistoryOrderPage.tsx'),
  '/history_order_show': (): PageCode<{ data: HistoryOrderItem }> => import('./HistoryOrderShowPage.tsx'),
  '/order_detail': (): PageCode<{ orderId: string | null }> => import('./OrderDetailPage.tsx'),
  '/mallGoodsDetailsPage': (): PageCode<{ orderId: string | null }> => import('./OrderDetailPage.tsx'),
  '/target_order_view': (): PageCode => import('./waybills/AdvanceWaybillPage.tsx'),
};
