import serviceIcon from '#assets/images/mine/mine_new_kefu.webp';
import { confirmCallHotline } from '#common/views/confirmCallHotline.ts';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { GreyPage } from '#kv_ui/GreyPage.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { EnergyOrderDetails } from './EnergyOrderDetails.tsx';
import { GoodsOrderDetails } from './GoodsOrderDetails.tsx';
import { isGoodsOrder } from './models.ts';
import { OrderDetailController } from './OrderDetailController.ts';

function OrderDetailPage() {
  const { order } = useController(OrderDetailController);
  const route = useRoute();
  return (
    <GreyPage>
      <PageHeader
        title="订单详情"
        showBottomBorder
        actions={
          <button
            type="button"
            aria-label="联系客服"
            onClick={() => confirmCallHotline(route, '如果疑问，请致电')}
          >
            <LocalImage src={serviceIcon} width={48} height={48} />
          </button>
        }
      />
      <QueryView of={order} none="未找到该订单">
        {(data) =>
          isGoodsOrder(data) ? <GoodsOrderDetails order={data} /> : <EnergyOrderDetails order={data} />
        }
      </QueryView>
    </GreyPage>
  );
}

export default page(OrderDetailPage, [OrderDetailController]);
