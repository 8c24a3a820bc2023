import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/receipt_payment_view', page: () => import('./records/ReceiptPaymentView.tsx') },
  { name: '/payment_income_detail', page: () => import('./records/PaymentIncomeDetailPage.tsx') },
  {
    name: '/advance_payment_record_view',
    page: () => import('./advancePayments/AdvancePaymentRecordView.tsx'),
  },
  {
    name: '/advance_payment_detail_view',
    page: () => import('./advancePayments/AdvancePaymentDetailView.tsx'),
  },
];
