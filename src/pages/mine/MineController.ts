import { makeAutoObservable } from 'mobx';
import { choosePicture } from '#common/pictures/choosePicture.ts';
import { PictureKind } from '#common/pictures/PictureKind.ts';
import { uploadFile } from '#common/pictures/uploadFile.ts';
import { type DictItem, fetchDictionary } from '#common/request/fetchDictionary.ts';
import type { Answer } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { userName } from '#common/session/userName.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { refreshAccounts } from '#pages/account/api.ts';
import {
  fetchCreditAccountBalance,
  fetchDepositPrepayBalance,
  fetchDigitalAccountBalance,
} from '#pages/finance/api.ts';
import { DepositPrepayBalance, type DigitalAccountBalance } from '#pages/finance/models.ts';
import {
  fetchEstimatedWriteOff,
  fetchGoodsCategories,
  fetchPickupStoreProducts,
  fetchStockSummary,
} from '#pages/goods/api.ts';
import type { CategoryStockSummary, GoodsCategory } from '#pages/goods/models.ts';
import { fetchSiteByUser, fetchSiteDetail, ownSiteId, updateSitePicture } from '#pages/site/api.ts';
import { type SiteDetail, SiteInfo, saveSiteInfo } from '#pages/site/models.ts';
import { fetchStaffList } from '#pages/staff/api.ts';
import type { StaffMember } from '#pages/staff/models.ts';
import { startWithdrawal } from './startWithdrawal.ts';

/** All that 我的 tells of the site; null is what isn't known yet. What can't be loaded stays as it was. */
export class MineController {
  siteDetail: SiteDetail | null = null;
  wallet: DigitalAccountBalance | null = null;
  credit: DigitalAccountBalance | null = null;
  prepay: DepositPrepayBalance | null = null;
  deposit: DepositPrepayBalance | null = null;
  dieselStock: CategoryStockSummary | null = null;
  /** Litres. */
  estimatedWriteOff: number | null = null;
  /** The first two. */
  staff: StaffMember[] | null = null;
  hasPlatformGoods = false;
  categories: GoodsCategory[] = [];
  tags: DictItem[] = [];

  readonly #newest = new Map<string, unknown>();
  /** One message a visit is enough, however much fails. Before the first visit the user is on another tab. */
  #hasToldFailure = true;

  constructor(readonly route: Route) {
    makeAutoObservable(this, { route: false }, { autoBind: true });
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

  /** What is on screen already can be used while it is asked for again. */
  enter(): void {
    void this.reload(!this.siteDetail);
  }

  reload(showLoading = true): Promise<void> {
    this.#hasToldFailure = false;
    return showLoading ? runWithLoading(this.load) : this.load();
  }

  /** Waits for the site only, the rest comes as it comes. */
  async load(): Promise<void> {
    void this.#loadPlatformGoods();
    await this.#loadCategories();
    if (this.route.isOver) return;
    void refreshAccounts();
    void this.#loadBalances();
    await this.#refreshSite();
    void this.#loadPaidMoney();
    await this.#loadSiteDetail();
    void this.#loadTags();
    void this.loadStock();
    void this.loadStaff();
  }

  async loadStock(): Promise<void> {
    if (!ownSiteId()) return;
    void this.#loadEstimatedWriteOff();
    const stock = await this.#ask('stock', fetchStockSummary);
    if (stock) this.dieselStock = stock.data?.find(({ categoryCode }) => categoryCode === 'CY') ?? null;
  }

  async loadStaff(): Promise<void> {
    const page = await this.#ask('staff', () => fetchStaffList(1, 2, false));
    if (page) this.staff = page.data?.list ?? [];
  }

  async withdraw(): Promise<void> {
    if (await startWithdrawal()) await this.reload();
  }

  async changeSitePicture(): Promise<void> {
    const picture = await choosePicture();
    if (!picture) return;
    const stored = await uploadFile(picture, PictureKind.other);
    const saved = stored?.ok ? await updateSitePicture(stored.data) : null;
    if (saved?.ok) await this.reload();
    else showSuccessIconToast('上传图片失败，请重新上传');
  }

  async #loadPlatformGoods(): Promise<void> {
    if (!ownSiteId()) return;
    const page = await this.#ask('platformGoods', () => fetchPickupStoreProducts(1, false));
    if (page) this.hasPlatformGoods = !!page.data?.list?.length;
  }

  async #loadCategories(): Promise<void> {
    const page = await this.#ask('categories', fetchGoodsCategories);
    if (page) this.categories = page.data?.list ?? [];
  }

  async #loadBalances(): Promise<void> {
    const wallet = await this.#ask('wallet', fetchDigitalAccountBalance);
    if (wallet) this.wallet = wallet.data;
    const credit = await this.#ask('credit', fetchCreditAccountBalance);
    if (credit) this.credit = credit.data;
  }

  async #refreshSite(): Promise<void> {
    const site = await this.#ask('site', () => fetchSiteByUser(mainAccount().bizAccountId));
    if (site) await saveSiteInfo(site.data ?? SiteInfo.read({}));
  }

  async #loadPaidMoney(): Promise<void> {
    if (!ownSiteId()) return;
    const prepay = await this.#ask('prepay', () => fetchDepositPrepayBalance('prepay'));
    if (prepay) this.prepay = prepay.data ?? DepositPrepayBalance.read({});
    const deposit = await this.#ask('deposit', () => fetchDepositPrepayBalance('deposit'));
    if (deposit) this.deposit = deposit.data;
  }

  async #loadSiteDetail(): Promise<void> {
    const site = await this.#ask('siteDetail', () => fetchSiteDetail(false));
    if (!site?.data) return;
    this.siteDetail = site.data;
    await userName.save(site.data.contactName ?? '');
  }

  async #loadTags(): Promise<void> {
    const tags = await this.#ask('tags', () => fetchDictionary('site_tag', false));
    if (tags) this.tags = tags.data ?? [];
  }

  async #loadEstimatedWriteOff(): Promise<void> {
    const litres = await this.#ask('estimatedWriteOff', fetchEstimatedWriteOff);
    if (litres) this.estimatedWriteOff = litres.data ?? 0;
  }

  /** Null when there is nothing to take: no success, the same asked again meanwhile, or the user signed out. */
  async #ask<T>(what: string, ask: () => Promise<Answer<T> | null>) {
    if (this.route.isOver) return null;
    const asked = ask();
    this.#newest.set(what, asked);
    const answer = await asked;
    if (!answer || this.route.isOver || this.#newest.get(what) !== asked) return null;
    if (answer.ok) return answer;
    if (!this.#hasToldFailure) showToast(answer.message || '部分信息加载失败，请稍后重试');
    this.#hasToldFailure = true;
    return null;
  }
}
