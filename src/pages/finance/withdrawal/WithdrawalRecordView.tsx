import failedIcon from '#assets/images/withdrawal_fail_icon.webp';
import arrivedIcon from '#assets/images/withdrawal_success_icon.webp';
import type { TimelineStep } from '#kv_ui/StatusTimeline.tsx';
import { lastFour } from '../bankCards/banks.ts';
import type { TradeRecordDetail } from '../models.ts';
import { WithdrawStatus } from './models.ts';
import { Fact, WithdrawalFrame } from './WithdrawalFrame.tsx';
import { Yuan } from './Yuan.tsx';

/** Shows the progress and the fee of a withdrawal. */
export function WithdrawalRecordView({ detail }: { detail: TradeRecordDetail }) {
  const { bankName, operateType, tradeAmount, withdrawStatus, createTime, updateTime } = detail;
  const fee = detail.withdrawCommissionFlag ? (detail.withdrawCommission ?? 0) : 0;
  return (
    <WithdrawalFrame
      bankName={bankName}
      amount={tradeAmount ?? 0}
      sign={operateType === 'IN' ? '+' : ''}
      steps={stepsOf(detail)}
    >
      <Fact label="流水号">{detail.tradeNumber}</Fact>
      <Fact label="提现银行">{`${bankName}（${lastFour(detail.accNum)}）`}</Fact>
      <Fact label="提现时间">{createTime}</Fact>
      {withdrawStatus === WithdrawStatus.succeeded && <Fact label="到账时间">{updateTime}</Fact>}
      <Fact label="到账金额">
        {withdrawStatus !== WithdrawStatus.failed && <Yuan amount={detail.actualWithdrawAmount ?? 0} />}
      </Fact>
      <Fact label="服务费">{fee <= 0 ? '本次提现免费' : <Yuan amount={fee} />}</Fact>
      {withdrawStatus === WithdrawStatus.failed && <Fact label="失败时间">{updateTime}</Fact>}
    </WithdrawalFrame>
  );
}

const ends = new Map<string | null, TimelineStep>([
  [WithdrawStatus.succeeded, { title: '到账', titleStyle: 'green28', icon: arrivedIcon }],
  [WithdrawStatus.failed, { title: '提现失败', titleStyle: 'error28', icon: failedIcon }],
]);

function stepsOf({ withdrawStatus, createTime, updateTime }: TradeRecordDetail) {
  const begun = [{ title: '发起提现', subtitle: createTime }, { title: '处理中' }];
  const end = ends.get(withdrawStatus);
  return end ? [...begun, { ...end, subtitle: updateTime }] : begun;
}
