import chatIcon from '#assets/images/main/icon_goods_info_message.webp';
import { twoDecimals } from '#common/format/amounts.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { goodsDescription, type OrderDetailModel } from './models.ts';
import { DetailRow, MoneyBox, OrderStateBox, PaymentRow } from './OrderDetailParts.tsx';
import styles from './OrderDetails.module.css';
import { OrderGoods, SupplierOrderGoods } from './OrderGoods.tsx';
import { orderPayments } from './orderPayments.ts';
import { amountLabel, paymentLabels, shortStateLabel } from './orderRules.ts';
import { showChatUnavailableTip } from './showChatUnavailableTip.ts';

export function GoodsOrderDetails({ order }: { order: OrderDetailModel }) {
  const route = useRoute();
  const { state } = order;
  const isHandedOut = order.siteGoodsType === 'supplier_product';
  const Goods = isHandedOut ? SupplierOrderGoods : OrderGoods;
  const { title, payments } = paymentLabels(order);
  const allowance = order.platformAllowanceToSiteAmount ?? 0;
  return (
    <PageBody className={styles.content}>
      <OrderStateBox state={state} label={shortStateLabel(state)} />
      <section>
        <Goods order={order} description={goodsDescription(order)} />
      </section>
      <section className={styles.pair}>
        <div>
          <h2 style={textStyle('ink30Semibold')}>
            {order.userName} {order.truckNumber}
          </h2>
          <p>{order.userPhone}</p>
        </div>
        <button type="button" aria-label="在线聊天" onClick={() => showChatUnavailableTip(route)}>
          <LocalImage src={chatIcon} width={48} height={48} />
        </button>
      </section>
      <section>
        <dl>
          <DetailRow label="订单编号" value={order.orderCode} />
          <DetailRow label="下单时间" value={order.orderTime} />
          {(isHandedOut || state !== 'paid') && <DetailRow label="付款时间" value={order.userPayTime} />}
          {state === 'paid' && <DetailRow label="完成时间" value={order.payTime} />}
          {state === 'cancel' && <DetailRow label="取消时间" value={order.refundTime} />}
          {state !== 'cancel' && (
            <>
              {!isHandedOut && (
                <DetailRow label="订单金额" value={`￥${twoDecimals(order.siteConfirmPrice)}`} />
              )}
              <hr />
              <DetailRow label={amountLabel(order)} value={`¥${twoDecimals(order.siteConfirmPrice)}`} isSum />
            </>
          )}
        </dl>
        {state !== 'cancel' && (
          <MoneyBox title={title}>
            {isHandedOut ? (
              <>
                <DetailRow label="仓储服务费" value={`￥${twoDecimals(order.siteProfit)}`} />
                <DetailRow label="工时费" value={`￥${twoDecimals(order.siteLaborPrice)}`} />
              </>
            ) : (
              <PaymentRow label={payments} payments={orderPayments(order)} />
            )}
            {allowance > 0 && <DetailRow label="平台补贴" value={`￥${twoDecimals(allowance)}`} />}
          </MoneyBox>
        )}
      </section>
    </PageBody>
  );
}
