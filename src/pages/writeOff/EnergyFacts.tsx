import { allDecimals } from '#common/format/amounts.ts';
import type { WriteOffOrder } from '#pages/orders/models.ts';
import { OrderFacts } from './OrderFacts.tsx';

/** An order for energy that was bought at a pump. */
export function EnergyFacts({ order }: { order: WriteOffOrder }) {
  const unit = order.goodsUnit ?? '';
  return (
    <OrderFacts
      name={`${order.ownerUserName ?? ''}（${order.truckNumber ?? ''}）`}
      phone={order.ownerUserPhone}
      facts={[
        { label: '商品名称', value: order.siteGoodsSkuName, isMain: true },
        { label: '商品单价', value: `¥${allDecimals(order.unitPrice)}/${unit}`, isMain: true },
        { label: '购买数量', value: `${allDecimals(order.goodsNum)}${unit}` },
        { label: '订单编号', value: order.orderCode },
        { label: '下单时间', value: order.orderTime },
        { label: '待收金额', value: `¥${allDecimals(order.siteConfirmPrice)}` },
        { label: '站点优惠', value: `-¥${allDecimals(order.siteTotalDiscount)}` },
      ]}
    />
  );
}
