import { makeAutoObservable, reaction } from 'mobx';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { showAcknowledgeSheet } from '#kv_component_library/dialogs/showAcknowledgeSheet.tsx';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchAddress } from '#pages/addresses/api.ts';
import { findMallGoodsSku, findShownGoods } from './api.ts';
import { openGoodsForm } from './openGoodsForm.ts';
import { goodsNotFoundText } from './ShopGoodsController.ts';

/** State of the page that shows a product of the site's shop as drivers see it. */
export class ProductShowController {
  readonly goods = new Query('goods', () => findShownGoods(this.route.arguments.id), {
    errorMessage: '查询商品失败',
  });
  readonly address = new Query('address', fetchAddress);

  constructor(readonly route: PageRoute<'/product-show'>) {
    makeAutoObservable(this, {}, { autoBind: true });
    // Show the product from the list until its details are loaded.
    this.goods.data = route.arguments.goods;
  }

  start(): void {
    void this.goods.load();
    const showAddress = (id?: string | null) => id && void this.address.load(id);
    this.route.onDispose(
      reaction(() => this.goods.data?.siteMallAddressId, showAddress, { fireImmediately: true }),
    );
  }

  /** Uses the current address, because it may have changed since the goods were saved. */
  get addressText(): string {
    const { data } = this.address;
    // The address saved with the goods has a "/" after the region.
    return data ? data.region + data.address : (this.goods.data?.sitMallAddressStr?.replace('/', '') ?? '');
  }

  showSpecifications(): void {
    const { categoryName, skuData } = this.goods.data ?? {};
    const values = (skuData ?? []).map(
      ({ skuArgsName, skuArgsValue }) => [skuArgsName, skuArgsValue] as const,
    );
    void showAcknowledgeSheet(this.route, {
      title: '规格参数',
      rows: [['商品品类', categoryName ?? ''], ...values],
    });
  }

  showDeliveryInfo(): void {
    void showAcknowledgeSheet(this.route, {
      title: '配送信息',
      rows: [
        ['配送方式', '到店自提'],
        ['提货地址', this.addressText],
      ],
      height: 634,
    });
  }

  async edit(): Promise<void> {
    const { id } = this.route.arguments;
    // Load the complete goods, because the version for drivers lacks some fields of the form.
    const response = await fetchWithLoading(this.route, () => findMallGoodsSku(id));
    if (!okOrShowError(response, '查询商品失败')) return;
    if (response.data) return openGoodsForm(this.route, id, response.data);
    showToast(goodsNotFoundText);
    this.route.after(1000, () => this.route.close());
  }
}
