import { page, useBackInterceptor, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { TradeRecordDetail } from '../models.ts';
import { WithdrawalRecordView } from './WithdrawalRecordView.tsx';
import styles from './WithdrawalSuccessView.module.css';

/** A withdrawal just made of which the service names no record: what is known without one. */
function WithdrawalSuccessView() {
  const route = useRoute<'/widthdrawal_successful_view'>();
  useBackInterceptor(() => route.close(true));
  useLightStatusBar();
  const { card, amount, fee, tradeNumber, withdrawTime } = route.arguments.result;
  const detail = TradeRecordDetail.read({
    ...card,
    tradeNumber,
    tradeAmount: amount,
    createTime: withdrawTime,
    withdrawStatus: '1',
    actualWithdrawAmount: fee.arrival,
    withdrawCommission: fee.payable,
    withdrawCommissionFlag: true,
  });
  return (
    <>
      <PageHeader title="提现" titleStyle="white36Semibold" background="var(--navy)" backIconColor="white" />
      <PageBody className={styles.result}>
        <WithdrawalRecordView detail={detail} sign="-" />
      </PageBody>
    </>
  );
}

export default page(WithdrawalSuccessView);
