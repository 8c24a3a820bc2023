import type { ReactNode } from 'react';
import noPicture from '#assets/images/other/order_no_data.webp';
import { atLeastOneDecimal, upToTwoDecimals } from '#common/format/amounts.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import type { OrderListItem } from './models.ts';
import styles from './OrderGoods.module.css';

interface OrderGoodsProps {
  order: OrderListItem;
  description: string;
  children?: ReactNode;
}

/** Goods of an order, with their picture. */
export function OrderGoods({ order, description, children }: OrderGoodsProps) {
  return (
    <div className={styles.goods}>
      <ProductImage
        src={fileDownloadUrl(order.siteGoodsSkuMainPicture)}
        missing={noPicture}
        width={144}
        height={144}
        radius={8}
      />
      <div>
        <h2>{shortened(order.siteGoodsSkuName)}</h2>
        <p className={styles.description}>{shortened(description)}</p>
        {children}
      </div>
    </div>
  );
}

/** Goods of another shop on the platform, with the fees that the site earns by handing them out. */
export function SupplierOrderGoods({ order, description }: OrderGoodsProps) {
  return (
    <>
      <div className={styles.store}>
        <AvatarView url={fileDownloadUrl(order.storeAvatar)} size={48} />
        <span>{order.storeName}</span>
      </div>
      <OrderGoods order={order} description={description} />
      <p className={styles.fees}>
        <span>仓储服务费 ¥{atLeastOneDecimal(order.siteProfitPrice)}</span>
        <span>工时费 ¥{atLeastOneDecimal(order.laborPrice)}</span>
        <span>x{upToTwoDecimals(order.goodsNum)}</span>
      </p>
    </>
  );
}
