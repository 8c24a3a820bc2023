import { observer } from 'mobx-react-lite';
import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import type { OrderDetailModel } from './models.ts';
import { OrderDetailController } from './OrderDetailController.ts';
import { DetailRow, EnergyHead, MoneyBox, OrderStateBox, PaymentRow } from './OrderDetailParts.tsx';
import styles from './OrderDetails.module.css';
import { orderPayments } from './orderPayments.ts';
import { amountLabel, isSumReturned, paymentLabels, siteAmount, stateLabel } from './orderRules.ts';

interface EnergyOrderProps {
  order: OrderDetailModel;
}

export function EnergyOrderDetails({ order }: EnergyOrderProps) {
  const { state, ownerShareAmount } = order;
  const unit = order.goodsUnit ?? '';
  const isReturned = isSumReturned(order);
  return (
    <>
      <PageBody className={styles.content}>
        <OrderStateBox state={state} label={stateLabel(state)} />
        <EnergyHead
          name={order.siteGoodsSkuName}
          orderCode={order.orderCode}
          unitPrice={order.unitPrice}
          unit={unit}
        />
        <section>
          <dl>
            <DetailRow label="购买数量" value={twoDecimals(order.goodsNum) + unit} />
            <DetailRow label="购买用户" value={order.truckNumber} />
            <DetailRow label="联系方式" value={order.userPhone} />
            {isReturned ? <RefundRows order={order} /> : <SaleRows order={order} />}
          </dl>
        </section>
        {!isReturned && state !== 'cancel' && state !== 'waiting_write_off' && <Payments order={order} />}
        {ownerShareAmount !== null && ownerShareAmount > 0 && (
          <section>
            <dl>
              <DetailRow label="车辆返现" value={`返现抵扣金 ¥${allDecimals(ownerShareAmount)}`} />
            </dl>
            <p className={styles.note}>(返现金额可在司机下次消费时抵扣)</p>
          </section>
        )}
        {isReturned && <Payments order={order} />}
        {state === 'paid' && <RefundButton />}
      </PageBody>
      {state === 'wait_market_confirm' && <RefundBar />}
    </>
  );
}

const SaleRows = ({ order }: EnergyOrderProps) => (
  <>
    <DetailRow label="下单时间" value={order.createTime} />
    {order.state === 'cancel' ? (
      <DetailRow label="取消时间" value={order.refundTime} />
    ) : order.state === 'paid' ? (
      <DetailRow label="完成时间" value={order.payTime} />
    ) : (
      <DetailRow label="付款时间" value={order.userPayTime} />
    )}
    <hr />
    <DetailRow label="订单金额" value={`￥${twoDecimals(order.shouldAmount)}`} />
    <DetailRow label="站点优惠" value={`-￥${twoDecimals(order.siteTotalDiscount)}`} />
    <hr />
    <DetailRow label={amountLabel(order)} value={`¥${siteAmount(order)}`} isSum />
  </>
);

const RefundRows = ({ order }: EnergyOrderProps) => (
  <>
    <DetailRow label="申请时间" value={order.refundApplyTime} />
    <DetailRow label="退款原因" value={order.refundReason} />
    {order.remark && <DetailRow label="原因说明" value={order.remark} />}
    <hr />
    <DetailRow label={amountLabel(order)} value={`￥${siteAmount(order)}`} isSum />
  </>
);

function Payments({ order }: EnergyOrderProps) {
  const { title, payments } = paymentLabels(order);
  const allowance = order.platformAllowanceToSiteAmount ?? 0;
  return (
    <MoneyBox title={title}>
      <PaymentRow label={payments} payments={orderPayments(order)} />
      {allowance > 0 && <DetailRow label="平台补贴" value={`￥${twoDecimals(allowance)}`} />}
    </MoneyBox>
  );
}

const RefundButton = observer(function RefundButton() {
  const { allowRefund, startRefund } = useController(OrderDetailController);
  if (!allowRefund) return null;
  return (
    <RoundedTextButton
      label="发起退款"
      className={styles.refund}
      fill="white"
      border="salmon"
      height={72}
      textStyle="salmon28"
      onTap={startRefund}
    />
  );
});

/** Buttons to accept or reject the refund that the driver has requested. */
const RefundBar = observer(function RefundBar() {
  const { allowRefund, cancelRefund, confirmRefund } = useController(OrderDetailController);
  return (
    <BottomBar isRaised>
      <RoundedTextButton
        label="取消退款"
        fill="white"
        border="salmon"
        textStyle="salmon32"
        onTap={cancelRefund}
      />
      {allowRefund && (
        <RoundedTextButton label="确认退款" fill="primary" textStyle="white32" onTap={confirmRefund} />
      )}
    </BottomBar>
  );
});
