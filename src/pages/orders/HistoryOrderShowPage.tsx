import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import { energyUnitLabel } from '#common/format/energyUnitLabel.ts';
import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { DetailRow, EnergyHead, OrderStateBox } from './OrderDetailParts.tsx';
import styles from './OrderDetails.module.css';
import { historyStateLabel } from './orderRules.ts';

/** An order of the former system. Shows the data from the list, because there are no further details. */
function HistoryOrderShowPage() {
  const order = useRoute<'/history_order_show'>().arguments.data;
  const label = historyStateLabel(order.state);
  const unit = energyUnitLabel(order.goodsName);
  return (
    <>
      <PageHeader title="订单详情" showBottomBorder />
      <PageBody className={styles.content}>
        <OrderStateBox state={label === '已取消' ? 'cancel' : 'paid'} label={label} />
        <EnergyHead
          name={order.goodsName}
          orderCode={order.orderCode}
          unitPrice={order.unitPrice}
          unit={unit}
        />
        <section>
          <dl>
            <DetailRow label="购买数量" value={allDecimals(order.goodsNum) + unit} />
            <DetailRow label="购买用户" value={order.truckNumber} />
            <DetailRow label="联系方式" value={order.phone} />
            <DetailRow label="下单时间" value={order.createTime} />
            <DetailRow label="付款时间" value={order.payTime} />
            <DetailRow label="订单金额" value={`￥${twoDecimals(order.shouldAmount)}`} />
            <hr />
            <DetailRow label="优惠" value={`-￥${twoDecimals(order.totalMinus)}`} />
            <DetailRow label="实付金额" value={`¥${twoDecimals(order.actualAmount)}`} isSum />
          </dl>
        </section>
      </PageBody>
    </>
  );
}

export default page(HistoryOrderShowPage);
