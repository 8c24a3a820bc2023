import type { PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { BankCard } from './bankCards/models.ts';
import type { RecordKind } from './records/recordTypes.ts';
import type { WithdrawalResult } from './withdrawal/api.ts';

interface TradeRecordKey {
  id: string;
  type: string;
}

export const routes = {
  '/withdrawal_view': (): PageCode => import('./withdrawal/WithdrawalView.tsx'),
  '/widthdrawal_successful_view': (): PageCode<{ result: WithdrawalResult }, boolean> =>
    import('./withdrawal/WithdrawalSuccessView.tsx'),
  '/payment_detail': (): PageCode<TradeRecordKey> => import('./withdrawal/PaymentDetailPage.tsx'),
  '/bankcard_list_view': (): PageCode => import('./bankCards/BankcardListView.tsx'),
  '/choose_bank_card_view': (): PageCode<{ bankcardId: string | null }, BankCard> =>
    import('./bankCards/ChooseBankCardView.tsx'),
  '/receipt_payment_view': (): PageCode => import('./records/ReceiptPaymentView.tsx'),
  '/payment_income_detail': (): PageCode<TradeRecordKey & RecordKind> =>
    import('./records/PaymentIncomeDetailPage.tsx'),
  '/advance_payment_record_view': (): PageCode => import('./advancePayments/AdvancePaymentRecordView.tsx'),
  '/advance_payment_detail_view': (): PageCode<{ id: string }> =>
    import('./advancePayments/AdvancePaymentDetailView.tsx'),
  '/enterprise_alipay_tutorial': (): PageCode<{ initialTab: number }> =>
    import('./enterprise/EnterpriseAlipayTutorialPage.tsx'),
};
