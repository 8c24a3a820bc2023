import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { BankCard } from './bankCards/models.ts';
import type { RecordKind } from './records/recordTypes.ts';
import type { WithdrawalResult } from './withdrawal/api.ts';

interface TradeRecordKey {
  id: string;
  type: string;
}

export const routes = {
  '/withdrawal_view': (): LazyPage => import('./withdrawal/WithdrawalView.tsx'),
  '/widthdrawal_successful_view': (): LazyPage<{ result: WithdrawalResult }, boolean> =>
    import('./withdrawal/WithdrawalSuccessView.tsx'),
  '/payment_detail': (): LazyPage<TradeRecordKey> => import('./withdrawal/PaymentDetailPage.tsx'),
  '/bankcard_list_view': (): LazyPage => import('./bankCards/BankcardListView.tsx'),
  '/choose_bank_card_view': (): LazyPage<{ bankcardId: string | null }, BankCard> =>
    import('./bankCards/ChooseBankCardView.tsx'),
  '/receipt_payment_view': (): LazyPage => import('./records/ReceiptPaymentView.tsx'),
  '/payment_income_detail': (): LazyPage<TradeRecordKey & RecordKind> =>
    import('./records/PaymentIncomeDetailPage.tsx'),
  '/advance_payment_record_view': (): LazyPage => import('./advancePayments/AdvancePaymentRecordView.tsx'),
  '/advance_payment_detail_view': (): LazyPage<{ id: string }> =>
    import('./advancePayments/AdvancePaymentDetailView.tsx'),
  '/enterprise_alipay_tutorial': (): LazyPage<{ initialTab: number }> =>
    import('./enterprise/EnterpriseAlipayTutorialPage.tsx'),
};
