import serviceIcon from '#assets/images/mine/mine_new_kefu.webp';
import { confirmCallHotline } from '#common/views/confirmCallHotline.ts';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { EmptyStateView } from '#kv_component_library/views/EmptyStateView.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { FailedNotice } from '#kv_ui/FailedNotice.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { EnergyOrderDetails } from './EnergyOrderDetails.tsx';
import { GoodsOrderDetails } from './GoodsOrderDetails.tsx';
import { isGoodsOrder } from './models.ts';
import { OrderDetailController } from './OrderDetailController.ts';
import styles from './OrderDetails.module.css';

function OrderDetailPage() {
  const { order, start } = useController(OrderDetailController);
  return (
    <div className={styles.page}>
      <PageHeader
        title="订单详情"
        showBottomBorder
        actions={
          <button
            type="button"
            aria-label="联系客服"
            onClick={() => void confirmCallHotline('如果疑问，请致电')}
          >
            <LocalImage src={serviceIcon} width={48} height={48} />
          </button>
        }
      />
      <EmptyStateView empty={order === null && <FailedNotice onRetry={start} />} onNetworkBack={start}>
        {order &&
          (isGoodsOrder(order) ? <GoodsOrderDetails order={order} /> : <EnergyOrderDetails order={order} />)}
      </EmptyStateView>
    </div>
  );
}

export default page(OrderDetailPage, [OrderDetailController]);
