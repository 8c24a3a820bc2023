import type { ReactNode } from 'react';
import chatIcon from '#assets/images/main/icon_goods_info_message.webp';
import { allDecimals } from '#common/format/amounts.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { goodsDescription, type OrderListItem, specificationText } from './models.ts';
import styles from './OrderCard.module.css';
import { OrderCardFrame, OrderStateTag } from './OrderCardFrame.tsx';
import { OrderGoods, SupplierOrderGoods } from './OrderGoods.tsx';
import { showChatUnavailableTip } from './showChatUnavailableTip.ts';

interface GoodsOrderCardProps {
  order: OrderListItem;
  onOpen: () => void;
  /** The lower end of the card. */
  children: ReactNode;
}

/** An order for goods of the site's own shop. */
export function ShopOrderCard({ order, onOpen, children }: GoodsOrderCardProps) {
  return (
    <OrderCardFrame order={order} onOpen={onOpen}>
      <Customer order={order} />
      <OrderGoods order={order} description={goodsDescription(order)}>
        <p className={styles.price}>
          <span>¥{allDecimals(order.unitPrice)}</span>x{allDecimals(order.goodsNum)}
        </p>
      </OrderGoods>
      {children}
    </OrderCardFrame>
  );
}

/** An order for goods of another shop on the platform, which the site only hands out. */
export function SupplierProductOrderCard({ order, onOpen, children }: GoodsOrderCardProps) {
  return (
    <OrderCardFrame order={order} onOpen={onOpen}>
      <Customer order={order} />
      <SupplierOrderGoods order={order} description={specificationText(order)} />
      {children}
    </OrderCardFrame>
  );
}

function Customer({ order }: { order: OrderListItem }) {
  const route = useRoute();
  return (
    <header className={styles.head}>
      <div className={styles.customer}>
        <h2 className={styles.person}>
          <span>{order.userName}</span> {order.truckNumber}
        </h2>
        <button
          type="button"
          className={styles.chat}
          aria-label="在线聊天"
          onClick={() => showChatUnavailableTip(route)}
        >
          <LocalImage src={chatIcon} width={40} height={40} />
        </button>
      </div>
      <OrderStateTag state={order.state} />
    </header>
  );
}
