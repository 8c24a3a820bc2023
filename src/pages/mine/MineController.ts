import { makeAutoObservable } from 'mobx';
import { choosePicture } from '#common/pictures/choosePicture.ts';
import { PictureKind } from '#common/pictures/PictureKind.ts';
import { uploadFile } from '#common/pictures/uploadFile.ts';
import { followChanges, type Subject } from '#common/request/changes.ts';
import { type DictItem, fetchDictionary } from '#common/request/fetchDictionary.ts';
import { HttpClient } from '#common/request/HttpClient.ts';
import { expiredCode } from '#common/request/request.ts';
import { userName } from '#common/session/userName.ts';
import type { Opener, Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast } from '#kv_component_library/overlays/toast.tsx';
import { Loaded, loadedOf } from '#kv_component_library/state/Loaded.ts';
import { latest } from '#kv_component_library/state/latest.ts';
import { refreshAccounts } from '#pages/account/api.ts';
import {
  fetchCreditAccountBalance,
  fetchDepositPrepayBalance,
  fetchDigitalAccountBalance,
} from '#pages/finance/api.ts';
import { fetchEstimatedWriteOff, fetchGoodsCategories, fetchStockSummary } from '#pages/goods/api.ts';
import type { GoodsCategory } from '#pages/goods/models.ts';
import { fetchPickupStoreProducts } from '#pages/goods/supply/api.ts';
import { fetchSiteDetail, ownSiteId, refreshSite, updateSitePicture } from '#pages/site/api.ts';
import { fetchStaffList } from '#pages/staff/api.ts';

/** All that 我的 tells of the site. Each answer shows as soon as it is there. */
export class MineController {
  readonly site = new Loaded(refreshSite, { refusal: '部分信息加载失败，请稍后重试' });
  readonly siteDetail = new Loaded(loadSiteDetail);
  readonly wallet = new Loaded(fetchDigitalAccountBalance);
  readonly credit = new Loaded(fetchCreditAccountBalance);
  readonly prepay = new Loaded(() => fetchDepositPrepayBalance('prepay'));
  readonly deposit = new Loaded(() => fetchDepositPrepayBalance('deposit'));
  readonly stock = new Loaded(fetchStockSummary, {
    refusal: '查询库存信息失败',
  });
  /** Litres. */
  readonly estimatedWriteOff = new Loaded(fetchEstimatedWriteOff);
  readonly staff = new Loaded(() => fetchStaffList({ pageNum: 1, pageSize: 2 }));
  readonly platformGoods = new Loaded(() => fetchPickupStoreProducts({ pageNum: 1, pageSize: 10 }));
  readonly categories = new Loaded(fetchGoodsCategories);
  readonly tags = new Loaded(() => fetchDictionary('site_tag'));
  /** It is known which cards and rows there are: before, one would move away under the finger. */
  isLaidOut = false;
  readonly #upload = latest(uploadFile);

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

  /** Ahead of the user's first visit, but after what they are looking at. */
  async start(): Promise<void> {
    // What is written off leaves the stock.
    this.#follow(['order', 'stock'], this.stock, this.estimatedWriteOff);
    this.#follow(['order', 'withdrawal'], this.wallet, this.credit, this.prepay);
    await HttpClient.whenIdle();
    if (!this.isLaidOut) this.enter();
  }

  enter(): void {
    // On a slow network, what the start has asked for is still on its way.
    if (!loadedOf(this).some(({ state }) => state === 'loading')) this.load();
  }

  load(): void {
    if (this.route.isOver) return;
    void refreshAccounts();
    // All else belongs to the site.
    const answers = ownSiteId() ? loadedOf(this) : [this.site];
    const layout = [this.siteDetail, this.credit, this.stock, this.platformGoods];
    for (const answer of answers) {
      void answer.load().then(() => {
        this.isLaidOut ||= layout.every(({ state }) => state !== 'loading');
      });
    }
  }

  #follow(subjects: Subject[], ...answers: Loaded<unknown>[]): void {
    this.route.add(followChanges(subjects, () => answers.forEach((answer) => void answer.load())));
  }

  async changeSitePicture(opener: Opener): Promise<void> {
    const picture = await choosePicture(opener);
    if (!picture) return;
    const answer = await runWithLoading(() => this.#savePicture(picture));
    // Of several pictures, the one chosen last is the site's, and the one to tell of.
    if (answer === 'outdated') return;
    if (answer?.ok) void this.siteDetail.load();
    else if (answer && answer.code !== expiredCode) showSuccessIconToast('上传图片失败，请重新上传');
  }

  readonly #savePicture = latest(async (picture: File) => {
    const stored = await this.#upload(picture, PictureKind.other);
    if (stored === 'outdated') return null;
    return stored?.ok ? updateSitePicture(stored.data) : stored;
  });
}

async function loadSiteDetail() {
  const answer = await fetchSiteDetail();
  if (answer?.ok) await userName.save(answer.data?.contactName ?? '');
  return answer;
}
