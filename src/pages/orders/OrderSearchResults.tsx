import { useVirtualizer } from '@tanstack/react-virtual';
import { memo, useRef } from 'react';
import { readValidItems } from '#common/models/model.ts';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { EnergySearchResultCard } from './EnergyOrderCard.tsx';
import { ShopOrderCard } from './GoodsOrderCard.tsx';
import { OrderListItem, type RawOrder } from './models.ts';
import { OrderCardFoot } from './OrderCardFrame.tsx';
import styles from './OrderSearchResults.module.css';
import { isSumReturned, siteAmount } from './orderRules.ts';

const blockSize = 3;

interface OrderSearchResultsProps {
  orders: RawOrder[];
  onOpen: (order: OrderListItem) => void;
}

/** A list of up to 10,000 orders, of which only the visible ones are rendered. */
export function OrderSearchResults({ orders, onOpen }: OrderSearchResultsProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const blocks = useVirtualizer({
    count: Math.ceil(orders.length / blockSize),
    getScrollElement: () => scroller.current,
    estimateSize: () => 160 * blockSize,
    overscan: 1,
    // Rendering once per frame is enough, even if there are several scroll events.
    useFlushSync: false,
  });
  return (
    <div ref={scroller} className={styles.scroller}>
      <div className={styles.list} style={{ height: blocks.getTotalSize() }}>
        {blocks.getVirtualItems().map(({ index: block, start }) => (
          <div
            key={block}
            ref={blocks.measureElement}
            data-index={block}
            className={styles.block}
            style={{ top: start }}
          >
            <OrderBlock orders={orders} block={block} onOpen={onOpen} />
          </div>
        ))}
      </div>
      <ListFoot text="暂无更多数据" />
    </div>
  );
}

interface OrderBlockProps extends OrderSearchResultsProps {
  block: number;
}

/**
 * Several consecutive orders. If orders were rendered one by one, each would cause a new layout of the page
 * during scrolling.
 */
const OrderBlock = memo(function OrderBlock({ orders, block, onOpen }: OrderBlockProps) {
  const rows = orders.slice(block * blockSize, (block + 1) * blockSize);
  return readValidItems(OrderListItem, rows).map((order) => (
    <ResultCard key={order.id} order={order} onOpen={onOpen} />
  ));
});

interface ResultCardProps extends Pick<OrderSearchResultsProps, 'onOpen'> {
  order: OrderListItem;
}

const ResultCard = memo(function ResultCard({ order, onOpen }: ResultCardProps) {
  const open = () => onOpen(order);
  if (order.siteGoodsType !== 'single') return <EnergySearchResultCard order={order} onOpen={open} />;
  const amount = order.state === 'waiting_write_off' ? '--' : siteAmount(order);
  return (
    <ShopOrderCard order={order} onOpen={open}>
      <OrderCardFoot
        time={order.orderTime}
        label={isSumReturned(order) ? '退款金额' : '实收金额'}
        amount={`¥${amount}`}
      />
    </ShopOrderCard>
  );
});
