import { twoDecimals } from '#common/format/amounts.ts';
import { energyUnitLabel } from '#common/format/energyUnitLabel.ts';
import { shortened } from '#kv_ui/shortened.ts';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import type { OrderListItem } from './models.ts';
import styles from './OrderCard.module.css';
import { OrderCardFoot, OrderCardFrame, OrderStateTag } from './OrderCardFrame.tsx';
import { amountLabel, isAdvancedBySite, siteAmount } from './orderRules.ts';

interface OrderCardProps {
  order: OrderListItem;
  onOpen: () => void;
}

export function EnergyOrderCard({ order, onOpen }: OrderCardProps) {
  return (
    <OrderCardFrame order={order} onOpen={onOpen}>
      <header className={styles.head}>
        <h2 className={styles.name}>{order.siteGoodsSkuName}</h2>
        {isAdvancedBySite(order) && <TagLabel text="预支运费" textStyle="primary24" />}
        <OrderStateTag state={order.state} />
      </header>
      <div className={styles.figures}>
        <p>核销车辆：{shortened(order.truckNumber, 40)}</p>
        <p>
          核销量：{twoDecimals(order.goodsNum)}
          {order.goodsUnit}
        </p>
        <p>订单金额：￥{twoDecimals(order.shouldAmount)}</p>
        <p>站点优惠：-￥{twoDecimals(order.siteTotalDiscount)}</p>
      </div>
      <OrderCardFoot time={order.createTime} label={amountLabel(order)} amount={`￥${siteAmount(order)}`} />
    </OrderCardFrame>
  );
}

/** Card for search results. Used for everything except goods of the site's own shop. */
export function EnergySearchResultCard({ order, onOpen }: OrderCardProps) {
  return (
    <OrderCardFrame order={order} onOpen={onOpen}>
      <header className={styles.head}>
        <h2>{shortened(order.siteGoodsSkuName)}</h2>
        <OrderStateTag state={order.state} />
      </header>
      <div className={styles.figures}>
        <p>核销车辆：{shortened(order.truckNumber, 40)}</p>
        <p>
          核销量：{twoDecimals(order.goodsNum)}
          {energyUnitLabel(order.categoryCode)}
        </p>
        <p>订单金额: ￥{twoDecimals(order.shouldAmount)}</p>
        <p>优惠金额: ￥{twoDecimals(order.siteTotalDiscount)}</p>
      </div>
      <OrderCardFoot time={order.createTime} label={amountLabel(order)} amount={`￥${siteAmount(order)}`} />
    </OrderCardFrame>
  );
}
