import { makeAutoObservable, observableRef } from 'mobx';
import { showResult } from '#common/request/okOrShowError.ts';
import { dayText } from '#kv_component_library/dateTime.ts';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { addDays } from '#kv_component_library/pickers/dateColumns.ts';
import { confirmThen } from '#kv_component_library/state/confirmThen.ts';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { today } from '#kv_component_library/today.ts';
import type { DefaultSiteGoodsSku } from '#pages/home/models.ts';
import { fetchPriceSettings } from '../listingPrice/api.ts';
import { goodsOfHome, type PricedGoods, pickPricedGoods } from '../pricedGoods.ts';
import { type PromotionPeriod, showPromotionPeriodPicker } from '../showPromotionPeriodPicker.tsx';
import { submitOrReplace } from '../submitOrReplace.ts';
import { deletePromotionPrice, endPromotionPrice, fetchPromotionPrices, savePromotionPrice } from './api.ts';
import { hasEnded, type NewPromotion, type PromotionPriceRecord } from './models.ts';

export interface PromotionSettingsArguments {
  sku: DefaultSiteGoodsSku;
}

/**
 * Prevents overlapping changes. A new discount may replace an existing one and keep its id, so a late request
 * to end the old one would end the new one.
 */
const unlessBusy = createBusyGuard();

/** State of the sheet that creates discounts for a limited time and lists the existing ones. */
export class PromotionSettingsController {
  goods: PricedGoods;
  /** As typed by the user. */
  amount = '';
  period: PromotionPeriod | null = null;
  readonly price = new Query('untagged', fetchPriceSettings);
  readonly records = new Query('offer', fetchPromotionPrices, { errorMessage: '查询失败' });

  constructor(readonly route: Route<unknown, PromotionSettingsArguments>) {
    const { sku } = route.arguments;
    this.goods = goodsOfHome(sku);
    makeAutoObservable(this, { goods: observableRef, period: observableRef }, { autoBind: true });
  }

  start(): void {
    this.#choose(this.goods);
  }

  /** The current listing price, or the one passed to the sheet until it is loaded. */
  get listingPrice(): number | null {
    return (this.price.data ?? this.goods).marketPrice;
  }

  get lastDay(): string {
    const { endDate, days } = this.period ?? {};
    return dayText(days ? addDays(today(), days) : endDate);
  }

  setAmount(amount: string): void {
    this.amount = amount;
  }

  /** Reloads the list one second after a promotion has ended, when the service knows it, too. */
  reloadSoon(): void {
    this.route.after(1000, this.records.load);
  }

  async pickGoods(): Promise<void> {
    const goods = await pickPricedGoods(this.route);
    if (goods) this.#choose(goods);
  }

  #choose(goods: PricedGoods): void {
    this.goods = goods;
    this.price.reset();
    if (goods.id) void this.price.load(goods);
  }

  async pickPeriod(): Promise<void> {
    this.period = (await showPromotionPeriodPicker(this.route)) ?? this.period;
  }

  async save(): Promise<void> {
    const { goods, amount, period } = this;
    if (!goods.id) return showToast('请选择商品品类');
    if (!period) return showToast('请选择优惠期限');
    const promotion = { siteGoodsSkuId: goods.id, amount, period };
    const isUnchanged = () => this.goods === goods && this.amount === amount && this.period === period;
    // With the amount, because the user may have gone back and corrected it.
    const itemName = `${itemNameOf(goods)}${amount}元`;
    const isSaved = await unlessBusy(() => this.#submit(promotion, itemName, isUnchanged));
    if (isSaved && isUnchanged()) this.route.close();
  }

  async #submit(promotion: NewPromotion, itemName: string, isUnchanged: () => boolean): Promise<boolean> {
    if (!(await showConfirmDialog(this.route, '确认保存该优惠设置？'))) return false;
    const response = await submitOrReplace(
      this.route,
      (replacedId) => savePromotionPrice(promotion, replacedId),
      '当前商品已存在生效中的优惠，是否替换?',
      isUnchanged,
    );
    return showResult(response, { itemName, done: '保存成功', failed: '保存失败' });
  }

  async endOrDelete(record: PromotionPriceRecord): Promise<void> {
    const [confirmMessage, change, action] = hasEnded(record)
      ? (['确认将该优惠记录删除？', deletePromotionPrice, '删除'] as const)
      : (['确认将该优惠失效？', endPromotionPrice, '失效'] as const);
    const response = await unlessBusy(confirmThen(this.route, confirmMessage, () => change(record)));
    showResult(response, { itemName: itemNameOf(record), done: `${action}成功`, failed: `${action}失败` });
  }
}

const itemNameOf = ({ siteGoodsSkuName }: { siteGoodsSkuName: string | null }) =>
  `${siteGoodsSkuName ?? ''} 优惠`;
