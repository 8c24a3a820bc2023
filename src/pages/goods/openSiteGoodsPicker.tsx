/*
 * Opens the sheet without waiting for the goods and lets its own controller load them. The
 * observer renders again when the query changes, and a tap closes the route with the record at the
 * chosen position.
 */
import { observer } from 'mobx-react-lite';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { ActionSheet } from '#kv_component_library/dialogs/showActionSheet.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { MissingOptions } from '#kv_component_library/views/MissingOptions.tsx';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { fetchSiteGoodsSkus } from './api.ts';
import type { SiteGoodsSku } from './models.ts';

/** Lets the user select one of the site's products. */
export const openSiteGoodsPicker = (opener: Opener) =>
  showBottomSheetDialog<SiteGoodsSku>(opener, <SiteGoodsPicker />, {
    label: '选择商品',
    dismissible: true,
    controllers: [SiteGoods],
  });

class SiteGoods {
  readonly goods = new Query('goods', fetchSiteGoodsSkus);

  start(): void {
    void this.goods.load();
  }
}

const SiteGoodsPicker = observer(function SiteGoodsPicker() {
  const route = useRoute<SiteGoodsSku>();
  const { goods } = useController(SiteGoods);
  // Until data arrives, the default gives the sheet an empty list of options. The footer tests
  // `goods.data` itself, so a load in progress isn't reported as a site without goods.
  const { data = [] } = goods;
  return (
    <ActionSheet
      options={data.map(({ siteGoodsSkuName }) => siteGoodsSkuName ?? '')}
      onChoose={(index) => route.close(data[index])}
    >
      <MissingOptions of={goods} />
      {goods.data?.length === 0 && <ListFoot text="站点暂无商品" />}
    </ActionSheet>
  );
});
