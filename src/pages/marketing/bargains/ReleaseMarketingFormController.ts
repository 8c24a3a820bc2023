import { autorun, compareStructural, makeAutoObservable, observableRef, reaction } from 'mobx';
import { ChosenFreightRoute } from '#common/freightRoutes/ChosenFreightRoute.ts';
import { deliveryTypeOf, type NearbyRoute } from '#common/freightRoutes/models.ts';
import { okOrShowError, showResult } from '#common/request/okOrShowError.ts';
import { dateTimeText, parseDateTime } from '#kv_component_library/dateTime.ts';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { addDays } from '#kv_component_library/pickers/dateColumns.ts';
import { showDateTimePickerSheet } from '#kv_component_library/pickers/showDatePickerSheet.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { loadWithLoading } from '#kv_component_library/state/loadWithLoading.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchSiteGoodsSkus } from '#pages/goods/api.ts';
import type { SiteGoodsSku } from '#pages/goods/models.ts';
import type { Vicinity } from '#pages/home/api.ts';
import { fetchMarketMap } from '#pages/home/bigMap/api.ts';
import { openRoutePicker } from '#pages/home/freightRoutes/openRoutePicker.tsx';
import {
  type BargainChange,
  fetchMarketingSiteInfo,
  fetchOpenBargainPrices,
  fetchRouteSiftPage,
  updateSiteBargainPrice,
} from './api.ts';
import { bargainFault, routeIdsFor, updateConfirmMessage } from './bargainRules.ts';
import { fetchDraft } from './fetchDraft.ts';
import { type BargainPrice, hasEnded, type MarketingSiteSku } from './models.ts';

/** The initial data of the form. */
export interface BargainDraft {
  vicinity: Vicinity;
  /** Null for all routes around the site. */
  selectedRoute: NearbyRoute | null;
  /** Id of the goods in the platform's catalogue. */
  skuId: string | null | undefined;
  /** The special price to edit. Undefined for a new one. */
  record?: BargainPrice;
}

const entriesOf = ({ skuId, record }: BargainDraft) => ({
  skuId,
  startTime: record?.siteBargainStartTime ?? '',
  endTime: record?.siteBargainEndTime ?? '',
  description: record?.description ?? '',
});

/** Shared by all forms, because the user may close the form before the response arrives and open it again. */
const unlessBusy = createBusyGuard();

/** State of the form for a special price on a freight route. The price is always the current price of the goods. */
export class ReleaseMarketingFormController {
  readonly vicinity: Vicinity;
  draft: BargainDraft;
  /** The values that the user has changed. All others come from the draft. */
  entered: Partial<ReturnType<typeof entriesOf>> = {};
  readonly freight = new ChosenFreightRoute((...confirmMessage) =>
    fetchRouteSiftPage(this.vicinity, ...confirmMessage),
  );
  readonly goods = new Query('untagged', fetchSiteGoodsSkus);
  /** Data of all routes around the site. */
  readonly area = new Query('untagged', () => fetchMarketMap(this.vicinity));
  readonly prices = new Query('offer', (goods: SiteGoodsSku) => fetchMarketingSiteInfo(this.vicinity, goods));

  constructor(readonly route: Route<unknown, BargainDraft>) {
    this.draft = route.arguments;
    this.vicinity = this.draft.vicinity;
    makeAutoObservable(this, { draft: observableRef, entered: observableRef }, { autoBind: true });
    this.#showRoute();
  }

  /** Preselects the route of the draft, unless the user has selected one. */
  #showRoute(): void {
    const { selectedRoute } = this.draft;
    if (this.freight.isUserSelected) return;
    this.freight.preselect(selectedRoute, selectedRoute ? deliveryTypeOf(selectedRoute) : undefined);
  }

  start(): void {
    this.route.onDispose(autorun(() => this.freight.learnCount(this.area.data)));
    void this.area.load();
    void this.goods.load();
    this.route.onDispose(reaction(() => this.selectedGoods, this.loadPrice, { equals: compareStructural }));
  }

  /**
   * Loads the price of the selected goods. Until then none is shown, so that the previous one isn't mistaken
   * for it.
   */
  loadPrice(): void {
    this.prices.reset();
    if (this.selectedGoods) void this.prices.load(this.selectedGoods);
  }

  get record(): BargainPrice | undefined {
    return this.draft.record;
  }

  get entries() {
    return { ...entriesOf(this.draft), ...this.entered };
  }

  get selectedGoods(): SiteGoodsSku | undefined {
    return this.goods.data?.find(({ skuId }) => skuId === this.entries.skuId);
  }

  /** The selected goods with their price; undefined until it is loaded. */
  get priced(): MarketingSiteSku | undefined {
    const priced = this.prices.data?.siteGoodsSkusRsp;
    return priced?.marketPrice && priced.goodsSkuId === this.entries.skuId ? priced : undefined;
  }

  enter(change: typeof this.entered): void {
    this.entered = { ...this.entered, ...change };
  }

  async pickStartTime(): Promise<void> {
    const startTime = await this.#pickTime(this.entries.startTime, '请选择开始时间');
    if (startTime) this.enter({ startTime });
  }

  async pickEndTime(): Promise<void> {
    const endTime = await this.#pickTime(this.entries.endTime, '请选择结束时间');
    if (endTime) this.enter({ endTime });
  }

  async #pickTime(time: string, placeholder: string): Promise<string> {
    const value = parseDateTime(time) ?? undefined;
    const max = addDays(new Date(), 1095);
    const picked = await showDateTimePickerSheet(this.route, { placeholder, value, max });
    return dateTimeText(picked);
  }

  pickRoute(row: Element): void {
    openRoutePicker(this.route, this, row);
  }

  /** The edited special price with the values shown in the form; undefined while some of them are missing. */
  get change(): BargainChange | undefined {
    const { record, priced, freight, entries } = this;
    // The special price keeps its routes until the user selects others.
    const chosen = freight.isUserSelected ? (freight.route ?? 'all') : null;
    const routeIds = record && routeIdsFor(record, chosen, this.area.data?.routeIds);
    if (!record || !priced || !routeIds) return undefined;
    return {
      id: record.id,
      status: record.status,
      routeIds,
      siteBargainPrice: priced.marketPrice,
      siteGoodsSkuId: priced.siteGoodsSkuId,
      siteBargainEndTime: entries.endTime,
      siteBargainStartTime: entries.startTime,
      description: entries.description,
    };
  }

  async submit(): Promise<void> {
    const fault = bargainFault({ ...this.entries, selectedGoods: this.selectedGoods });
    if (fault) return showToast(fault);
    if (!this.record) return this.#release();
    if (!(await this.#renew(this.record))) return;
    const { record, priced, change } = this;
    if (!priced) showToast('商品售价尚未获取，请稍后重试');
    else if (!change) showToast('周边线路尚未获取，请稍后重试');
    else await this.#update(change, updateConfirmMessage(record, priced));
  }

  /**
   * Reloads the special price and the price of its goods, because others may have changed them and it may
   * have started.
   */
  async #renew({ id }: BargainPrice): Promise<boolean> {
    const response = await fetchWithLoading(this.route, () => fetchDraft(id, this.vicinity));
    if (!okOrShowError(response, '获取营销活动失败')) return false;
    this.draft = response.data;
    this.#showRoute();
    const { selectedGoods } = this;
    return !!selectedGoods && loadWithLoading(this.route, this.prices, '获取商品售价失败', selectedGoods);
  }

  #update(change: BargainChange, confirmMessage: string): Promise<void> {
    return unlessBusy(async () => {
      if (!(await showConfirmDialog(this.route, confirmMessage, '确认'))) return;
      const response = await runWithLoading(() => updateSiteBargainPrice(change));
      const isUpdated = showResult(response, {
        itemName: '营销活动',
        done: '编辑成功',
        failed: '编辑失败',
        look: 'square',
      });
      // The service may have rejected the change because the price of the goods has changed.
      if (!isUpdated) return this.loadPrice();
      const isUnchanged = compareStructural(this.change, change);
      if (isUnchanged) this.route.close();
    }, change.id);
  }

  /** Continues on the page that publishes a new one. On that page, the start is always the time of publishing. */
  async #release(): Promise<void> {
    const { siteGoodsSkuId = null } = this.priced ?? this.selectedGoods ?? {};
    const response = await fetchWithLoading(this.route, () => fetchOpenBargainPrices(siteGoodsSkuId));
    if (!okOrShowError(response, '获取营销活动失败')) return;
    const hasBargain = response.data.some((bargain) => !hasEnded(bargain));
    // Publishing a new one doesn't affect the existing special price.
    const confirmMessage = '该商品已有专线特价，将继续有效\n确认要另行发布营销吗？';
    if (hasBargain && !(await showConfirmDialog(this.route, confirmMessage, '确认'))) return;
    const { startTime, endTime, description } = this.entries;
    if ((parseDateTime(startTime) ?? 0) > new Date())
      showToast('营销活动将在发布后立即生效，所选起始时间不再适用', 4);
    void this.route.push('/newReleaseMarketingView', {
      description,
      endDate: parseDateTime(endTime),
      onPublished: () => this.route.close(),
    });
  }

  openRecords(): void {
    void this.route.push('/release_market_records', { vicinity: this.vicinity });
  }
}
