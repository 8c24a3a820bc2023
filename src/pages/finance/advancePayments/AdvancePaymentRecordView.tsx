import balanceIcon from '#assets/images/mine/icon_balance_of_advance_payment.webp';
import totalIcon from '#assets/images/mine/icon_total_advance_payment.webp';
import noData from '#assets/images/other/conversation_no_data.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { GreyPage } from '#kv_ui/GreyPage.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { PriceText } from '#kv_ui/PriceText.tsx';
import { TapCard } from '#kv_ui/TapCard.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { AdvancePaymentRecordController } from './AdvancePaymentRecordController.ts';
import styles from './AdvancePaymentRecordView.module.css';
import type { AdvancePayment } from './models.ts';

/** The payments that the platform has made to the site in advance, and how much of them is left. */
function AdvancePaymentRecordView() {
  const payments = useController(AdvancePaymentRecordController);
  const { totals, list } = payments;
  const { prepayTotalAmount, prepayBalanceAmount } = totals.data ?? {};
  return (
    <GreyPage>
      <PageHeader title="预付款记录" showShadow />
      <div className={styles.totals}>
        <Total icon={totalIcon} label="预付款总金额(元)" amount={totals.data && (prepayTotalAmount ?? 0)} />
        <Total icon={balanceIcon} label="预付款余额(元)" amount={totals.data && (prepayBalanceAmount ?? 0)} />
      </div>
      <RefreshListView
        list={list}
        // If the list has failed, its own retry button also reloads the totals.
        head={list.state !== 'failed' && <RetryLine of={[totals]} />}
        row={(payment) => (
          <PaymentCard key={payment.id} payment={payment} onOpen={() => payments.openPayment(payment)} />
        )}
        onPullDown={totals.load}
        empty={<EmptyNotice picture={noData} text="暂无数据" />}
      />
    </GreyPage>
  );
}

interface TotalProps {
  icon: string;
  label: string;
  /** Undefined until it is loaded. */
  amount: number | undefined;
}

const Total = ({ icon, label, amount = Number.NaN }: TotalProps) => (
  <div>
    <LocalImage src={icon} width={64} height={64} />
    <dl>
      <dt style={textStyle('secondary24')}>{label}</dt>
      <dd>
        <PriceText symbol="" amount={amount} textStyle="ink34Semibold" integerStyle="ink34Semibold" />
      </dd>
    </dl>
  </div>
);

function PaymentCard({ payment, onOpen }: { payment: AdvancePayment; onOpen: () => void }) {
  const { type, amount, tradeTime, createTime } = payment;
  const title = type === 1 ? '预付款收款' : type === 2 ? '预付款退回' : '预付款记录';
  const amountStyle = type === 1 ? 'deepOrange32Semibold' : 'ink32Semibold';
  return (
    <TapCard label={title} onTap={onOpen} className={styles.card}>
      <div>
        <h2 style={textStyle('ink30Medium')}>{title}</h2>
        <p style={textStyle('hint26')}>{tradeTime || createTime}</p>
      </div>
      <PriceText
        symbol={type === 1 ? '+￥' : '-￥'}
        amount={amount ?? 0}
        textStyle={amountStyle}
        integerStyle={amountStyle}
      />
    </TapCard>
  );
}

export default page(AdvancePaymentRecordView, [AdvancePaymentRecordController]);
