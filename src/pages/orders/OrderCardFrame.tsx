import type { ReactNode } from 'react';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { TapCard } from '#kv_ui/TapCard.tsx';
import type { OrderListItem } from './models.ts';
import styles from './OrderCard.module.css';
import { shortStateLabel, stateStyle } from './orderRules.ts';

interface CardFrameProps {
  goods: string | null;
  truck: string | null;
  state: string;
  onOpen: () => void;
  children: ReactNode;
}

export const CardFrame = ({ goods, truck, state, onOpen, children }: CardFrameProps) => (
  <TapCard label={[goods, truck, state].join(' ')} className={styles.card} onTap={onOpen}>
    {children}
  </TapCard>
);

interface OrderCardFrameProps extends Pick<CardFrameProps, 'onOpen' | 'children'> {
  order: OrderListItem;
}

export const OrderCardFrame = ({ order, ...card }: OrderCardFrameProps) => (
  <CardFrame
    goods={order.siteGoodsSkuName}
    truck={order.truckNumber}
    state={shortStateLabel(order.state)}
    {...card}
  />
);

export function OrderStateTag({ state }: Pick<OrderListItem, 'state'>) {
  const style = stateStyle(state);
  return style && <TagLabel text={shortStateLabel(state)} textStyle={style} />;
}

interface OrderCardFootProps {
  time: string | null;
  label: string;
  /** With its currency symbol. */
  amount: string;
}

export function OrderCardFoot({ time, label, amount }: OrderCardFootProps) {
  return (
    <footer className={styles.foot}>
      <time>{time}</time>
      <OrderAmount label={label} amount={amount} />
    </footer>
  );
}

export function OrderAmount({ label, amount }: Omit<OrderCardFootProps, 'time'>) {
  return (
    <p>
      {label} <strong>{amount}</strong>
    </p>
  );
}
