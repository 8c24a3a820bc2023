import { makeAutoObservable, reaction } from 'mobx';
import { flag, type Infer, model } from '#common/models/model.ts';
import { choosePicture } from '#common/pictures/choosePicture.ts';
import { PictureKind } from '#common/pictures/PictureKind.ts';
import { uploadFile } from '#common/pictures/uploadFile.ts';
import { modelPreference } from '#common/preferences.ts';
import { type DictItem, fetchDictionary } from '#common/request/fetchDictionary.ts';
import { HttpClient } from '#common/request/HttpClient.ts';
import { ensureOnline, sessionExpiredCode } from '#common/request/request.ts';
import { userName } from '#common/session/userName.ts';
import type { Opener, Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { Query, queriesOf } from '#kv_component_library/state/Query.ts';
import { takeLatest } from '#kv_component_library/state/takeLatest.ts';
import { refreshAccounts } from '#pages/account/api.ts';
import {
  fetchCreditAccountBalance,
  fetchDepositPrepayBalance,
  fetchDigitalAccountBalance,
} from '#pages/finance/api.ts';
import { openWithdrawal } from '#pages/finance/openWithdrawal.ts';
import { fetchEstimatedWriteOff, fetchGoodsCategories, fetchStockSummary } from '#pages/goods/api.ts';
import type { GoodsCategory } from '#pages/goods/models.ts';
import { fetchPickupStoreProducts } from '#pages/goods/supply/api.ts';
import { fetchSiteDetail, ownSiteId, refreshSite, updateSitePicture } from '#pages/site/api.ts';
import { fetchStaffList } from '#pages/staff/api.ts';

/** What not every site has: money to come, fuel in stock, goods of the platform to buy. */
const Extras = model('MineExtras', { credit: flag, stock: flag, platformGoods: flag });
type Extras = Infer<typeof Extras>;

const everything: Extras = { credit: true, stock: true, platformGoods: true };

/** What the site had when that was known last: as a rule, a phone serves one site. */
const lastExtras = modelPreference('mineExtras', 'phone', Extras);

/** All that 我的 tells of the site. Each answer shows as soon as it is there. */
export class MineController {
  readonly site = new Query('site', refreshSite, {
    errorMessage: '部分信息加载失败，请稍后重试',
    isPlainToast: true,
  });
  readonly siteDetail = new Query('site', loadSiteDetail);
  readonly wallet = new Query('money', fetchDigitalAccountBalance);
  readonly credit = new Query('money', fetchCreditAccountBalance);
  readonly prepay = new Query('money', () => fetchDepositPrepayBalance('prepay'));
  readonly deposit = new Query('money', () => fetchDepositPrepayBalance('deposit'));
  readonly stock = new Query('stock', fetchStockSummary, { errorMessage: '查询库存信息失败' });
  /** Litres. */
  readonly estimatedWriteOff = new Query('stock', fetchEstimatedWriteOff);
  readonly staff = new Query('staff', () => fetchStaffList({ pageNum: 1, pageSize: 2 }));
  readonly platformGoods = new Query('untagged', () =>
    fetchPickupStoreProducts({ pageNum: 1, pageSize: 10 }),
  );
  readonly categories = new Query('untagged', fetchGoodsCategories);
  readonly tags = new Query('untagged', () => fetchDictionary('site_tag'));
  readonly #upload = takeLatest(uploadFile);

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** What the site may supply. */
  get supplyCategories(): GoodsCategory[] {
    const ids = this.siteDetail.data?.categoryIds?.split(',') ?? [];
    return this.categories.data?.list.filter(({ id }) => id && ids.includes(id)) ?? [];
  }

  /** What it offers besides: a place to rest, hot water. */
  get siteServices(): DictItem[] {
    const siteTag = this.siteDetail.data?.siteTag ?? '';
    return this.tags.data?.filter(({ dictCode }) => dictCode && siteTag.includes(dictCode)) ?? [];
  }

  /** Undefined where the site doesn't buy fuel into a stock of its own, and while that isn't known. */
  get dieselStock() {
    if (!this.siteDetail.data?.purchaseOilState) return undefined;
    return this.stock.data?.find(({ categoryCode }) => categoryCode === 'CY');
  }

  /** Null until all of them are known. */
  get extras(): Extras | null {
    const { credit, platformGoods, siteDetail, stock } = this;
    if ([credit, platformGoods, siteDetail, stock].some(({ data }) => data === undefined)) return null;
    return {
      credit: !!credit.data?.id,
      stock: !!this.dieselStock,
      platformGoods: !!platformGoods.data?.list.length,
    };
  }

  /**
   * Kept for what may still come, so that nothing moves away under the finger; what couldn't be had leaves no hole.
   */
  get room(): Extras | null {
    if (this.extras) return null;
    const { credit, platformGoods, siteDetail, stock } = this;
    const last = lastExtras.read() ?? everything;
    const mayCome = ({ data, state }: Query<unknown>) => data !== undefined || state !== 'failed';
    return {
      credit: last.credit && mayCome(credit),
      stock: last.stock && mayCome(siteDetail) && mayCome(stock),
      platformGoods: last.platformGoods && mayCome(platformGoods),
    };
  }

  /** Ahead of the user's first visit, but after what they are looking at. */
  async start(): Promise<void> {
    this.route.onDispose(
      reaction(
        () => this.extras,
        (extras) => extras && void lastExtras.save(extras),
      ),
    );
    await HttpClient.whenIdle();
    if (!this.extras) this.onTabShown();
  }

  onTabShown(): void {
    // On a slow network, what the start has asked for is still on its way.
    if (!queriesOf(this).some(({ state }) => state === 'loading')) this.load();
  }

  load(): void {
    if (this.route.isDisposed) return;
    void refreshAccounts();
    // All else belongs to the site.
    const queries = ownSiteId() ? queriesOf(this) : [this.site];
    for (const query of queries) void query.load();
  }

  /** All may be new when the money has moved. */
  async withdraw(): Promise<void> {
    if (await openWithdrawal(this.route)) this.load();
  }

  async changeSitePicture(opener: Opener): Promise<void> {
    const picture = await choosePicture(opener);
    if (!picture) return;
    const response = await runWithLoading(() => this.#savePicture(picture));
    // Of several pictures, the one chosen last is the site's, and the one to tell of.
    if (response === 'outdated' || !response || response.ok) return;
    if (response.code !== sessionExpiredCode) showResultToast('上传图片失败，请重新上传', 'cross');
  }

  readonly #savePicture = takeLatest(async (picture: File) => {
    if (!(await ensureOnline())) return null;
    const stored = await this.#upload(picture, PictureKind.other);
    if (stored === 'outdated') return null;
    return stored?.ok ? updateSitePicture(stored.data) : stored;
  });
}

async function loadSiteDetail() {
  const response = await fetchSiteDetail();
  if (response?.ok) await userName.save(response.data?.contactName ?? '');
  return response;
}
