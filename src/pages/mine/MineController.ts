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

/** Sections that only some sites have: the credit account, the fuel stock, and the platform's goods. */
const Extras = model('MineExtras', { credit: flag, stock: flag, platformGoods: flag });
type Extras = Infer<typeof Extras>;

const everything: Extras = { credit: true, stock: true, platformGoods: true };

/** The sections that the site had last time. Stored for the phone, because it is usually used for one site. */
const lastExtras = modelPreference('mineExtras', 'phone', Extras);

/** State of the tab 我的. Each part appears when its response arrives. */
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
  /** In litres. */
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

  /** The categories of goods that the site may supply. */
  get supplyCategories(): GoodsCategory[] {
    const ids = this.siteDetail.data?.categoryIds?.split(',') ?? [];
    return this.categories.data?.list.filter(({ id }) => id && ids.includes(id)) ?? [];
  }

  /** The site's services, such as a rest area or hot water. */
  get siteServices(): DictItem[] {
    const siteTag = this.siteDetail.data?.siteTag ?? '';
    return this.tags.data?.filter(({ dictCode }) => dictCode && siteTag.includes(dictCode)) ?? [];
  }

  /** Undefined until it is loaded, or if the site doesn't buy its own fuel. */
  get dieselStock() {
    if (!this.siteDetail.data?.purchaseOilState) return undefined;
    return this.stock.data?.find(({ categoryCode }) => categoryCode === 'CY');
  }

  /** Null until all sections are loaded. */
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
   * The sections for which space is reserved while they load, so that nothing moves under the user's finger.
   * Sections that failed to load get none.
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

  /** Loads the data before the user opens the tab for the first time, but after the page that they are looking at. */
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
    // On a slow network, the requests from the start may still be running.
    if (!queriesOf(this).some(({ state }) => state === 'loading')) this.load();
  }

  load(): void {
    if (this.route.isDisposed) return;
    void refreshAccounts();
    // All other data belongs to the site.
    const queries = ownSiteId() ? queriesOf(this) : [this.site];
    for (const query of queries) void query.load();
  }

  /** After a withdrawal, all amounts may have changed. */
  async withdraw(): Promise<void> {
    if (await openWithdrawal(this.route)) this.load();
  }

  async changeSitePicture(opener: Opener): Promise<void> {
    const picture = await choosePicture(opener);
    if (!picture) return;
    const response = await runWithLoading(() => this.#savePicture(picture));
    // If the user has chosen several pictures, only the result of the last one counts.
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
