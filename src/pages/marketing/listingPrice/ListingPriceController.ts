import { makeAutoObservable, observableRef } from 'mobx';
import { twoDecimals } from '#common/format/amounts.ts';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { showErrorDialog } from '#common/request/showErrorDialog.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import {
  fetchWithLoading,
  runWithLoading,
  userStoppedWaiting,
} from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchOrgConfigs } from '#pages/finance/api.ts';
import type { Vicinity } from '#pages/home/api.ts';
import type { DefaultSiteGoodsSku } from '#pages/home/models.ts';
import { goodsOfHome, type PricedGoods, pickPricedGoods } from '../pricedGoods.ts';
import { changeListingPrice, fetchNearbyPrices, fetchPriceSettings } from './api.ts';

export interface ListingPriceArguments {
  sku: DefaultSiteGoodsSku;
  vicinity: Vicinity;
}

/**
 * Shared by all sheets, because the user may close the sheet before the response arrives and set another
 * price for the same goods.
 */
const unlessBusy = createBusyGuard();

/** State of the sheet that sets the listing price of goods. */
export class ListingPriceController {
  goods: PricedGoods;
  /** The price as typed by the user; null if they haven't changed it. */
  typed: string | null = null;
  // Both belong to the selected goods.
  readonly settings = new Query('offer', fetchPriceSettings);
  readonly nearby = new Query('offer', (goods: PricedGoods) =>
    fetchNearbyPrices(this.#arguments.vicinity, goods),
  );
  readonly orgConfigs = new Query('untagged', fetchOrgConfigs);
  readonly #arguments: ListingPriceArguments;

  constructor(readonly route: Route<unknown, ListingPriceArguments>) {
    this.#arguments = route.arguments;
    this.goods = goodsOfHome(this.#arguments.sku);
    makeAutoObservable(this, { goods: observableRef }, { autoBind: true });
  }

  start(): void {
    void this.orgConfigs.load();
    this.#load();
  }

  /**
   * The price that is shown and saved. "" until the price of the selected goods is loaded, so that it is
   * never that of other goods.
   */
  get price(): string {
    const known = this.settings.data?.marketPrice;
    return this.typed ?? (known ? twoDecimals(known) : '');
  }

  get mayCompareSites(): boolean {
    return this.orgConfigs.data?.supplier_allow_view_goods_prices === '1';
  }

  type(price: string): void {
    this.typed = price;
  }

  async pickGoods(): Promise<void> {
    const goods = await pickPricedGoods(this.route);
    if (goods) this.choose(goods);
  }

  choose(goods: PricedGoods): void {
    this.goods = goods;
    this.typed = null;
    this.settings.reset();
    this.nearby.reset();
    this.#load();
  }

  #load(): void {
    void this.settings.load(this.goods);
    void this.nearby.load(this.goods);
  }

  async save(): Promise<void> {
    const { goods, price } = this;
    if (!price) return;
    if (this.typed === null) {
      const newest = await fetchWithLoading(this.route, () => fetchPriceSettings(goods));
      if (!okOrShowError(newest, '价格修改失败')) return;
      const { marketPrice } = newest.data;
      if (marketPrice && twoDecimals(marketPrice) !== price) {
        // Somebody else has changed the price since it was loaded.
        this.settings.data = newest.data;
        return showToast('挂牌价已被他人修改，请核对后保存');
      }
    }
    const response = await unlessBusy(() => runWithLoading(() => changeListingPrice(goods, price)), goods.id);
    if (!response) return;
    // With the price, because the user may have gone back and corrected it.
    const name = `${goods.siteGoodsSkuName ?? ''} ${price}元`;
    if (!response.ok) return showErrorDialog(response, '价格修改失败', name);
    showSuccessToast(userStoppedWaiting(response) ? `${name}\n价格修改成功` : '价格修改成功', 2);
    // Close the sheet only if the user hasn't continued with another price meanwhile.
    if (this.goods === goods && this.price === price) this.route.close();
  }
}
