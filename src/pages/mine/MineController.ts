import { makeAutoObservable } from 'mobx';
import { choosePicture } from '#common/pictures/choosePicture.ts';
import { PictureKind } from '#common/pictures/PictureKind.ts';
import { uploadFile } from '#common/pictures/uploadFile.ts';
import { type DictItem, fetchDictionary } from '#common/request/fetchDictionary.ts';
import type { Answer } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { userName } from '#common/session/userName.ts';
import { fetchStaffList } from '#common/staff/api.ts';
import type { StaffMember } from '#common/staff/models.ts';
import { runWithLoading } from '#kv_component_library/LoadingOverlay.tsx';
import { showSuccessIconToast, showToast } from '#kv_component_library/toast.tsx';
import { refreshAccounts } from '#pages/account/api.ts';
import {
  fetchCreditAccountBalance,
  fetchDepositPrepayBalance,
  fetchDigitalAccountBalance,
} from '#pages/finance/api.ts';
import type { DepositPrepayBalance, DigitalAccountBalance } from '#pages/finance/models.ts';
import {
  fetchEstimatedWriteOff,
  fetchGoodsCategories,
  fetchPickupStoreProducts,
  fetchStockSummary,
} from '#pages/goods/api.ts';
import type { CategoryStockSummary, GoodsCategory } from '#pages/goods/models.ts';
import { fetchSiteByUser, fetchSiteDetail, ownSiteId, updateSitePicture } from '#pages/site/api.ts';
import { type SiteDetail, SiteInfo, saveSiteInfo } from '#pages/site/models.ts';
import { startWithdrawal } from './startWithdrawal.ts';

/** All that 我的 tells of the site. What can't be loaded stays as it was. */
export class MineController {
  siteDetail: SiteDetail | null = null;
  wallet: DigitalAccountBalance | null = null;
  credit: DigitalAccountBalance | null = null;
  prepay: DepositPrepayBalance | null = null;
  deposit: DepositPrepayBalance | null = null;
  dieselStock: CategoryStockSummary | null = null;
  /** Litres. */
  estimatedWriteOff = 0;
  /** The first two. */
  staff: StaffMember[] = [];
  hasPlatformGoods = false;
  categories: GoodsCategory[] = [];
  tags: DictItem[] = [];

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** What the site may supply. */
  get supplyCategories(): GoodsCategory[] {
    const ids = this.siteDetail?.categoryIds?.split(',') ?? [];
    return this.categories.filter(({ id }) => id && ids.includes(id));
  }

  /** What it offers besides: a place to rest, hot water. */
  get siteServices(): DictItem[] {
    const siteTag = this.siteDetail?.siteTag ?? '';
    return this.tags.filter(({ dictCode }) => dictCode && siteTag.includes(dictCode));
  }

  /** Ahead of the user's first visit, and without a loading box: they are on another tab. */
  start(): void {
    void this.load();
  }

  enter(): void {
    void this.reloadWithLoading();
  }

  reloadWithLoading(): Promise<void> {
    return runWithLoading(this.load);
  }

  /** Waits for the site only, the rest comes as it comes. */
  async load(): Promise<void> {
    void this.#loadPlatformGoods();
    await keep(fetchGoodsCategories(), (page) => {
      this.categories = page?.list ?? [];
    });
    void refreshAccounts();
    void this.#loadBalances();
    await this.#refreshSite();
    void this.#loadPaidMoney();
    await this.#loadSiteDetail();
    void keep(fetchDictionary('site_tag', false), (tags) => {
      this.tags = tags ?? [];
    });
    void this.loadStock();
    void this.loadStaff();
  }

  async loadStock(): Promise<void> {
    const siteId = ownSiteId();
    if (!siteId) return;
    void keep(fetchEstimatedWriteOff(siteId), (litres) => {
      this.estimatedWriteOff = litres ?? 0;
    });
    const answer = await keep(fetchStockSummary(siteId), (stock) => {
      this.dieselStock = stock?.find(({ categoryCode }) => categoryCode === 'CY') ?? null;
    });
    if (answer && !answer.ok) showSuccessIconToast(answer.message || '查询库存信息失败');
  }

  async loadStaff(): Promise<void> {
    await keep(fetchStaffList(1, 2, false), (page) => {
      this.staff = page?.list ?? [];
    });
  }

  async withdraw(): Promise<void> {
    if (await startWithdrawal()) await this.reloadWithLoading();
  }

  async changeSitePicture(): Promise<void> {
    const picture = await choosePicture();
    if (!picture) return;
    const stored = await uploadFile(picture, PictureKind.other);
    const saved = stored?.ok ? await updateSitePicture(ownSiteId(), stored.data) : null;
    if (saved?.ok) await this.reloadWithLoading();
    else showSuccessIconToast('上传图片失败，请重新上传');
  }

  async #loadPlatformGoods(): Promise<void> {
    const siteId = ownSiteId();
    if (!siteId) return;
    await keep(fetchPickupStoreProducts(siteId, 1, false), (page) => {
      this.hasPlatformGoods = !!page?.list?.length;
    });
  }

  async #loadBalances(): Promise<void> {
    await keep(fetchDigitalAccountBalance(), (wallet) => {
      this.wallet = wallet;
    });
    await keep(fetchCreditAccountBalance(), (credit) => {
      this.credit = credit;
    });
  }

  async #refreshSite(): Promise<void> {
    const answer = await fetchSiteByUser(mainAccount().bizAccountId);
    if (answer?.ok) await saveSiteInfo(answer.data ?? SiteInfo.read({}));
    else if (answer) showToast(answer.message);
  }

  async #loadPaidMoney(): Promise<void> {
    const siteId = ownSiteId();
    if (!siteId) return;
    await keep(fetchDepositPrepayBalance(siteId, 'prepay'), (prepay) => {
      this.prepay = prepay;
    });
    await keep(fetchDepositPrepayBalance(siteId, 'deposit'), (deposit) => {
      this.deposit = deposit;
    });
  }

  async #loadSiteDetail(): Promise<void> {
    const answer = await fetchSiteDetail(ownSiteId(), false);
    if (!answer?.ok || !answer.data) return;
    this.siteDetail = answer.data;
    await userName.save(answer.data.contactName ?? '');
  }
}

async function keep<T>(asked: Promise<Answer<T> | null>, take: (data: T) => void): Promise<Answer<T> | null> {
  const answer = await asked;
  if (answer?.ok) take(answer.data);
  return answer;
}
