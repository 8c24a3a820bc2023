import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import { energyUnitLabel } from '#common/format/energyUnitLabel.ts';
import { shortened } from '#kv_ui/shortened.ts';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import type { HistoryOrderItem } from './models.ts';
import styles from './OrderCard.module.css';
import { CardFrame, OrderCardFoot } from './OrderCardFrame.tsx';
import { historyStateLabel } from './orderRules.ts';

interface HistoryOrderCardProps {
  order: HistoryOrderItem;
  onOpen: () => void;
}

export function HistoryOrderCard({ order, onOpen }: HistoryOrderCardProps) {
  const state = historyStateLabel(order.state);
  return (
    <CardFrame goods={order.goodsName} truck={order.truckNumber} state={state} onOpen={onOpen}>
      <header className={styles.head}>
        <h2 className={styles.name}>{order.goodsName}</h2>
        {state && <TagLabel text={state} textStyle="cyan24" />}
      </header>
      <div className={styles.figures}>
        <p>核销车辆：{shortened(order.truckNumber, 40)}</p>
        <p>
          核销量：{allDecimals(order.goodsNum)}
          {energyUnitLabel(order.goodsName)}
        </p>
        <p>订单金额: ￥{twoDecimals(order.shouldAmount)}</p>
        <p>优惠金额: ￥{twoDecimals(order.totalMinus)}</p>
      </div>
      <OrderCardFoot
        time={order.createTime}
        label="实收金额"
        amount={`￥${state === '已取消' ? '--' : twoDecimals(order.actualAmount)}`}
      />
    </CardFrame>
  );
}
