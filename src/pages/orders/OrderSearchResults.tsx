import { useVirtualizer } from '@tanstack/react-virtual';
import { observer } from 'mobx-react-lite';
import { memo, useRef } from 'react';
import { money } from '#common/format/amounts.ts';
import type { LongList } from '#common/request/LongList.ts';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { EnergySearchResultCard } from './EnergyOrderCard.tsx';
import { ShopOrderCard } from './GoodsOrderCard.tsx';
import type { OrderListItem } from './models.ts';
import { OrderCardFoot } from './OrderCardFrame.tsx';
import styles from './OrderSearchResults.module.css';

interface OrderSearchResultsProps {
  orders: LongList<OrderListItem>;
  onOpen: (order: OrderListItem) => void;
}

/** Up to 10,000 orders: only those in sight are drawn. */
export const OrderSearchResults = observer(function OrderSearchResults({
  orders,
  onOpen,
}: OrderSearchResultsProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const rows = useVirtualizer({
    count: orders.length,
    getScrollElement: () => scroller.current,
    estimateSize: () => 160,
    overscan: 2,
    // One drawing a frame is enough, however many scroll events and measured rows it has.
    useFlushSync: false,
  });
  return (
    <div ref={scroller} className={styles.scroller}>
      <div className={styles.list} style={{ height: rows.getTotalSize() }}>
        {rows.getVirtualItems().map(({ index, start }) => {
          const order = orders.at(index);
          return (
            <div
              key={index}
              ref={rows.measureElement}
              data-index={index}
              className={styles.row}
              style={{ transform: `translateY(${start}px)` }}
            >
              {order && <ResultCard order={order} onOpen={onOpen} />}
            </div>
          );
        })}
      </div>
      <ListFoot text={orders.isComplete && '暂无更多数据'} />
    </div>
  );
});

interface ResultCardProps extends Pick<OrderSearchResultsProps, 'onOpen'> {
  order: OrderListItem;
}

const ResultCard = memo(function ResultCard({ order, onOpen }: ResultCardProps) {
  const open = () => onOpen(order);
  if (order.siteGoodsType !== 'single') return <EnergySearchResultCard order={order} onOpen={open} />;
  const isUnpaid = order.state === 'cancel' || order.state === 'waiting_write_off';
  return (
    <ShopOrderCard order={order} onOpen={open}>
      <OrderCardFoot
        time={order.orderTime}
        label="实收金额"
        amount={`¥${isUnpaid ? '--' : money(order.actualAmount)}`}
      />
    </ShopOrderCard>
  );
});
