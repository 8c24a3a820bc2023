import { memo } from 'react';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { EnergyOrderCard } from './EnergyOrderCard.tsx';
import { ShopOrderCard, SupplierProductOrderCard } from './GoodsOrderCard.tsx';
import type { OrderListItem } from './models.ts';
import styles from './OrderCard.module.css';
import { OrderAmount, OrderCardFoot } from './OrderCardFrame.tsx';
import { amountLabel, isCancellable, siteAmount } from './orderRules.ts';

interface OrderCardProps {
  order: OrderListItem;
  onOpen: (order: OrderListItem) => void;
  onCancel: (order: OrderListItem) => void;
}

/** An order in the list. Its design depends on the kind. Orders of an unknown kind aren't shown. */
export const OrderCard = memo(function OrderCard({ order, onOpen, onCancel }: OrderCardProps) {
  const open = () => onOpen(order);
  switch (order.siteGoodsType) {
    case 'energy':
      return <EnergyOrderCard order={order} onOpen={open} />;
    case 'single':
      return (
        <ShopOrderCard order={order} onOpen={open}>
          <GoodsFoot order={order} onCancel={onCancel} />
        </ShopOrderCard>
      );
    case 'supplier_product':
      return (
        <SupplierProductOrderCard order={order} onOpen={open}>
          <GoodsFoot order={order} onCancel={onCancel} />
        </SupplierProductOrderCard>
      );
    default:
      return null;
  }
});

function GoodsFoot({ order, onCancel }: Omit<OrderCardProps, 'onOpen'>) {
  const sum = { label: amountLabel(order), amount: `¥${siteAmount(order)}` };
  if (!isCancellable(order)) return <OrderCardFoot time={order.orderTime} {...sum} />;
  return (
    <footer className={styles.foot}>
      <div>
        <time>{order.orderTime}</time>
        <OrderAmount {...sum} />
      </div>
      <RoundedTextButton
        label="取消订单"
        className={styles.cancel}
        height={64}
        border="primary"
        textStyle="primary28"
        onTap={() => onCancel(order)}
      />
    </footer>
  );
}
