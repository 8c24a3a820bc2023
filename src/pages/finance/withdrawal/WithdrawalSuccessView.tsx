import { page, useBackInterceptor, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { lastFour } from '../bankCards/banks.ts';
import { Fact, WithdrawalFrame } from './WithdrawalFrame.tsx';
import styles from './WithdrawalSuccessView.module.css';
import { Yuan } from './Yuan.tsx';

/**
 * Shown after a withdrawal if the service hasn't returned the id of its record. Contains what is known
 * without it.
 */
function WithdrawalSuccessView() {
  const route = useRoute<'/widthdrawal_successful_view'>();
  useBackInterceptor(() => route.close(true));
  const { card, amount, fee, tradeNumber, withdrawTime = null, withdrawCommission } = route.arguments.result;
  return (
    <>
      <PageHeader title="提现" />
      <PageBody className={styles.result}>
        <WithdrawalFrame
          bankName={card.bankName}
          amount={amount}
          sign="-"
          steps={[{ title: '发起提现', subtitle: withdrawTime }, { title: '处理中' }]}
        >
          <Fact label="流水号">{tradeNumber}</Fact>
          <Fact label="提现银行">{`${card.bankName}(${lastFour(card.accNum)})`}</Fact>
          <Fact label="提现时间">{withdrawTime}</Fact>
          <Fact label="服务费">
            <Yuan amount={withdrawCommission ?? fee.payable} />
          </Fact>
        </WithdrawalFrame>
      </PageBody>
    </>
  );
}

export default page(WithdrawalSuccessView);
