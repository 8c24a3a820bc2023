import noPicture from '#assets/images/other/order_no_data.webp';
import { allDecimals, upToTwoDecimals } from '#common/format/amounts.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { goodsDescription, type WriteOffOrder } from '#pages/orders/models.ts';
import styles from './GoodsFacts.module.css';
import { OrderFacts } from './OrderFacts.tsx';

/** An order for goods, either from the site's own shop or from another one for which the site hands them out. */
export function GoodsFacts({ order }: { order: WriteOffOrder }) {
  const isOwn = order.siteGoodsType === 'single';
  const truck = order.truckNumber ? `（${order.truckNumber}）` : '';
  return (
    <OrderFacts
      name={`${order.userName ?? ''}${truck}`}
      phone={order.userPhone}
      gap={12}
      facts={[
        { label: '订单编号', value: order.orderCode },
        { label: '下单时间', value: order.orderTime },
        { label: isOwn ? '订单金额' : '待收金额', value: `¥${allDecimals(order.siteConfirmPrice)}` },
      ]}
    >
      {!isOwn && (
        <p className={styles.store}>
          <AvatarView url={fileDownloadUrl(order.storeAvatar)} size={48} />
          <span>{order.storeName}</span>
        </p>
      )}
      <div className={styles.goods}>
        <ProductImage
          src={fileDownloadUrl(order.siteGoodsSkuMainPicture)}
          missing={noPicture}
          width={120}
          height={120}
          radius={8}
        />
        <div>
          <p className={styles.name} style={textStyle('ink32Semibold')}>
            {shortened(order.siteGoodsSkuName)}
          </p>
          <p className={styles.kind} style={textStyle('secondary26')}>
            {shortened(goodsDescription(order))}
          </p>
          {isOwn && (
            <p className={styles.line}>
              <span style={textStyle('ink28Semibold')}>¥{allDecimals(order.unitPrice)}</span>
              <span style={textStyle('hint28')}>x{allDecimals(order.goodsNum)}</span>
            </p>
          )}
        </div>
      </div>
      {!isOwn && (
        <p className={styles.line} style={textStyle('secondary26')}>
          <span>仓储服务费 ¥{allDecimals(order.siteProfitPrice)}</span>
          <span>工时费 ¥{allDecimals(order.laborPrice)}</span>
          <span>x{upToTwoDecimals(order.goodsNum)}</span>
        </p>
      )}
    </OrderFacts>
  );
}
