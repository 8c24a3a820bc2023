import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/withdrawal_view', page: () => import('./withdrawal/WithdrawalView.tsx') },
  { name: '/widthdrawal_successful_view', page: () => import('./withdrawal/WithdrawalSuccessView.tsx') },
  { name: '/payment_detail', page: () => import('./withdrawal/PaymentDetailPage.tsx') },
  { name: '/bankcard_list_view', page: () => import('./bankCards/BankcardListView.tsx') },
  { name: '/choose_bank_card_view', page: () => import('./bankCards/ChooseBankCardView.tsx') },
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
  {
    name: '/enterprise_alipay_tutorial',
    page: () => import('./enterprise/EnterpriseAlipayTutorialPage.tsx'),
  },
];
