import type { ReactNode } from 'react';
import failedIcon from '#assets/images/withdrawal_fail_icon.webp';
import arrivedIcon from '#assets/images/withdrawal_success_icon.webp';
import { LongText } from '#kv_ui/LongText.tsx';
import { StatusTimeline } from '#kv_ui/StatusTimeline.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { BankMark } from '../bankCards/BankMark.tsx';
import { shortName } from '../bankCards/banks.ts';
import type { TradeRecordDetail } from '../models.ts';
import styles from './WithdrawalRecordView.module.css';
import { Yuan } from './Yuan.tsx';

interface WithdrawalRecordViewProps {
  detail: TradeRecordDetail;
  /** Stands before the amount. */
  sign?: string;
}

/** Where the money of a withdrawal is, and what it has cost. */
export function WithdrawalRecordView({ detail, sign }: WithdrawalRecordViewProps) {
  const { bankName, operateType, tradeAmount, withdrawStatus, createTime, updateTime } = detail;
  const fee = detail.withdrawCommissionFlag ? (detail.withdrawCommission ?? 0) : 0;
  return (
    <>
      <section className={styles.head}>
        <BankMark bankName={bankName} size={120} />
        <p style={textStyle('white28')}>余额提现-到{bankName}</p>
        <Yuan
          symbol={sign ?? (operateType === 'IN' ? '+' : '')}
          amount={tradeAmount ?? 0}
          look="white56Roboto"
        />
      </section>
      <section className={styles.state}>
        <h2 style={textStyle('secondary28')}>当前状态</h2>
        <StatusTimeline steps={stepsOf(detail)} />
      </section>
      <dl className={styles.facts}>
        <Fact label="流水号">{detail.tradeNumber}</Fact>
        <Fact label="提现银行">{shortName(detail)}</Fact>
        <Fact label="提现时间">{createTime}</Fact>
        {withdrawStatus === '2' && <Fact label="到账时间">{updateTime}</Fact>}
        <Fact label="到账金额">
          {withdrawStatus !== '3' && <Yuan amount={detail.actualWithdrawAmount ?? 0} />}
        </Fact>
        <Fact label="服务费">{fee <= 0 ? '本次提现免费' : <Yuan amount={fee} />}</Fact>
        {withdrawStatus === '3' && <Fact label="失败时间">{updateTime}</Fact>}
      </dl>
    </>
  );
}

const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <div>
    <dt>{label}</dt>
    <dd>
      <LongText>{children || '--'}</LongText>
    </dd>
  </div>
);

const ends = new Map([
  ['2', { title: '到账', titleStyle: 'green28', icon: arrivedIcon } as const],
  ['3', { title: '提现失败', titleStyle: 'error28', icon: failedIcon } as const],
]);

function stepsOf({ withdrawStatus, createTime, updateTime }: TradeRecordDetail) {
  const begun = [{ title: '发起提现', subtitle: createTime }, { title: '处理中' }];
  const end = ends.get(withdrawStatus ?? '');
  return end ? [...begun, { ...end, subtitle: updateTime }] : begun;
}
