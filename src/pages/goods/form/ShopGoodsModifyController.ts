import { compareStructural, makeAutoObservable, observableRef, reaction } from 'mobx';
import { draftRestoredText } from '#common/FormDraft.ts';
import { mergeEdits } from '#common/models/mergeEdits.ts';
import { addedBefore } from '#common/request/addedBefore.ts';
import { enqueueChange } from '#common/request/changeQueue.ts';
import { showResult } from '#common/request/okOrShowError.ts';
import { ensureOnline, noResponseCode } from '#common/request/request.ts';
import { readToken } from '#common/session/loginState.ts';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { fetchAddress } from '#pages/addresses/api.ts';
import { addressForGoods } from '#pages/addresses/models.ts';
import { ownSiteId } from '#pages/site/api.ts';
import {
  createMallGoodsSku,
  fetchMallGoodsSku,
  findAddedGoods,
  goodsDeletedCode,
  updateMallGoodsSku,
} from '../shop/api.ts';
import { MallGoodsSku, type SaleState } from '../shop/models.ts';
import { type BaseInfo, hasBaseInfo } from './baseInfo.ts';
import { GoodsPictures } from './GoodsPictures.ts';
import { type GoodsDraft, goodsDraft, versionOf } from './goodsDraft.ts';

/** A unit belongs to its type, and goods are described either by text or by pictures. */
const fieldGroups = [
  ['unit', 'unitType'],
  ['description', 'detailPictures'],
] as const;

const leaveMessage = '确定退出吗？商品信息还未保存！';

/** State of the page that adds goods to the site's shop or, if opened with an `id`, changes existing ones. */
export class ShopGoodsModifyController {
  /** Everything except the pictures and the description, which are edited on the page itself. */
  goods = MallGoodsSku.read({});
  /** Incomplete text from the first step of the form. It is added to `goods` when it is complete. */
  unfinished: BaseInfo | undefined;
  readonly mainPictures: GoodsPictures;
  readonly detailPictures: GoodsPictures;
  description = '';
  /** Whether the description is a text or pictures. Both are kept, but only one is sent. */
  isDescribedByText = true;
  /** All versions of existing goods that the page has shown or tried to save. */
  readonly #before: MallGoodsSku[] = [];
  /** The address of existing goods, with and without its region. */
  #chosenAddress: { text: string; address: string } | undefined;
  /** New goods that may have been added, because the outcome of the first attempt is unknown. */
  #unsure: MallGoodsSku | undefined;
  readonly #unlessBusy = createBusyGuard();
  /** Whether the user is being asked if they want to leave. */
  #isLeaving = false;
  /** The saved goods, if the page stayed open. Undefined while a newer version is being saved, and if that fails. */
  #saved: MallGoodsSku | undefined;
  readonly #draft;

  constructor(readonly route: PageRoute<'/shopGoodsModifyPage'>) {
    this.#draft = goodsDraft(this.id);
    this.mainPictures = new GoodsPictures(route, 5, `main/${this.#draft.key}`);
    this.detailPictures = new GoodsPictures(route, 10, `detail/${this.#draft.key}`);
    makeAutoObservable(this, { goods: observableRef, unfinished: observableRef }, { autoBind: true });
    if (this.stored) this.#showStored(this.stored);
  }

  get id(): string {
    return this.route.arguments.id ?? '';
  }

  /** The existing goods. The opener of the page has just loaded them. */
  get stored(): MallGoodsSku | undefined {
    return this.route.arguments.goods;
  }

  start(): void {
    this.#resume();
    void this.#showAddress(this.goods.siteMallAddressId);
    const entered = () => {
      const { goods, ...others } = this.#entered;
      // Ignore the text of the address, because it is updated automatically.
      return { ...others, goods: { ...goods, sitMallAddressStr: null } };
    };
    const saveDraft = () => void this.#draft.save(this.#entered);
    this.route.onDispose(reaction(entered, saveDraft, { equals: compareStructural }));
    void this.mainPictures.restore();
    void this.detailPictures.restore();
  }

  /** The data that is saved on the phone as a draft. */
  get #entered(): GoodsDraft {
    const { goods, stored, description, isDescribedByText, unfinished } = this;
    // Pictures that are still being uploaded have no id.
    const mainPictures = this.mainPictures.fileIds.filter(Boolean);
    const detailPictures = this.detailPictures.fileIds.filter(Boolean);
    return {
      version: versionOf(stored),
      stock: stored?.stock ?? null,
      goods: { ...goods, description, mainPictures, detailPictures },
      isDescribedByText,
      unfinished: hasBaseInfo(goods) ? null : (unfinished ?? null),
    };
  }

  #resume(): void {
    const { stored } = this;
    const draft = this.#draft.read();
    if (draft?.version !== versionOf(stored)) return;
    const { goods, stock, isDescribedByText, unfinished } = draft;
    const shown = this.#record;
    this.#show(stored && goods.stock === stock ? { ...goods, stock: stored.stock } : goods);
    this.isDescribedByText = isDescribedByText;
    this.unfinished = unfinished ?? undefined;
    if (unfinished || !compareStructural(this.#record, shown)) showToast(draftRestoredText);
  }

  /** The page shows the address without its region, although it is stored with it. */
  get addressText(): string | null {
    const { sitMallAddressStr } = this.goods;
    return this.#chosenAddress?.text === sitMallAddressStr ? this.#chosenAddress.address : sitMallAddressStr;
  }

  take(change: Partial<MallGoodsSku>): void {
    this.goods = { ...this.goods, ...change };
  }

  async leave(): Promise<void> {
    this.#isLeaving = true;
    const isSaved = this.#saved !== undefined && compareStructural(this.#saved, this.#record);
    const isConfirmed = isSaved || (await showConfirmDialog(this.route, leaveMessage));
    this.#isLeaving = false;
    if (!isConfirmed) return;
    this.route.close();
    await this.#draft.discard();
  }

  /**
   * Saves the goods. New ones are put on sale or kept in store, depending on `state`. Existing ones keep
   * their state.
   */
  async save(state?: SaleState): Promise<void> {
    if (this.mainPictures.isUploading || this.detailPictures.isUploading) {
      showToast('图片上传中，请稍候');
      return;
    }
    if (!this.#isComplete) {
      showToast('请完善商品内容，才能发布');
      return;
    }
    const record = this.#record;
    const goods = { ...record, ...(state && { state, source: 'SITE', siteMallGoodsType: 'SINGLE' }) };
    this.#saved = undefined;
    const send = () => (this.id ? this.#updateNext(goods) : this.#draft.whileSending(() => this.#add(goods)));
    const response = await this.#unlessBusy(() => runWithLoading(send));
    const itemName = goods.siteMallGoodsSkuName ?? '';
    const done = this.id ? '保存成功' : '添加成功';
    const failed = this.id ? '保存失败' : '添加失败';
    if (showResult(response, { itemName, done, failed })) {
      this.#saved = record;
      // If the user went back meanwhile and changed more, or is doing so in a form on top, the page stays open. New
      // goods are already in the list, so it closes.
      const isCovered = !this.route.isDisposed && !this.route.isOnTop && !this.#isLeaving;
      if (!this.id || (!isCovered && compareStructural(record, this.#record))) this.#returnToList();
    } else if (response?.code === goodsDeletedCode || response?.code === addedBefore.code) {
      this.route.after(2000, () => this.#returnToList());
    }
  }

  async #add(goods: MallGoodsSku) {
    const unsure = this.#unsure;
    if (unsure && !compareStructural(unsure, goods)) {
      const added = await findAddedGoods(unsure);
      if (!added?.ok) return added;
      if (added.data) return addedBefore;
    }
    const response = await createMallGoodsSku(goods);
    if (response?.code === noResponseCode) this.#unsure = goods;
    return response;
  }

  /** Users can open the same goods again while they are being saved, so wait until the newest version is known. */
  async #updateNext(goods: MallGoodsSku) {
    if (!(await ensureOnline())) return null;
    const key = `goods ${this.id}`;
    const token = readToken();
    // Somebody else may have logged in during the wait.
    return enqueueChange(key, async () => (token === readToken() ? this.#update(goods) : null));
  }

  /** Keeps changes that others have made meanwhile. */
  async #update(goods: MallGoodsSku) {
    if (!(await ensureOnline())) return null;
    const newest = await fetchMallGoodsSku(this.id);
    if (!newest?.ok) return newest;
    this.#before.push(goods);
    const { id, stored } = this;
    const others = newest.data ?? goods;
    const changed = mergeEdits(others, {
      edited: goods,
      previousVersions: this.#before,
      stored,
      fieldGroups,
    });
    // If others have selected another address, use its text, too.
    const { sitMallAddressStr } = changed.siteMallAddressId === goods.siteMallAddressId ? changed : others;
    return updateMallGoodsSku({ ...changed, sitMallAddressStr, id });
  }

  get #isComplete(): boolean {
    const { goods, mainPictures, detailPictures } = this;
    return (
      mainPictures.items.length > 0 &&
      hasBaseInfo(goods) &&
      !!goods.goodsSkuId &&
      !!goods.siteMallAddressId &&
      (this.isDescribedByText ? this.description !== '' : detailPictures.items.length > 0)
    );
  }

  get #record(): MallGoodsSku {
    return {
      ...this.goods,
      siteId: ownSiteId(),
      mainPictures: this.mainPictures.fileIds,
      description: (this.isDescribedByText && this.description) || null,
      detailPictures: this.isDescribedByText ? [] : this.detailPictures.fileIds,
    };
  }

  #showStored(goods: MallGoodsSku): void {
    const { firstCategoryName, secondCategoryName } = goods;
    const hasBoth = firstCategoryName && secondCategoryName;
    const categoryName = hasBoth ? `${firstCategoryName}/${secondCategoryName}` : goods.categoryName;
    // Without an id, they would be treated as new goods.
    this.#show({ ...goods, id: this.id, categoryName });
    this.#before.push(this.#record);
  }

  #show(goods: MallGoodsSku): void {
    this.goods = goods;
    this.description = goods.description ?? '';
    this.mainPictures.show(goods.mainPictures);
    this.detailPictures.show(goods.detailPictures);
    this.isDescribedByText = this.detailPictures.items.length === 0;
  }

  /** Updates the text of the address, which may have changed since the goods were saved. */
  async #showAddress(id: string | null): Promise<void> {
    if (!id) return;
    const response = await fetchAddress(id);
    if (response?.ok && response.data && this.goods.siteMallAddressId === id) {
      const change = { sitMallAddressStr: addressForGoods(response.data) };
      this.#chosenAddress = { text: change.sitMallAddressStr, address: response.data.address };
      this.take(change);
      // Update the existing goods, too, because the user hasn't changed the address. The form may already
      // contain another address, if it was opened with restored input.
      const [shown] = this.#before;
      if (shown?.siteMallAddressId === id) Object.assign(shown, change);
    }
  }

  #returnToList(): void {
    void this.#draft.discard();
    // If the page is already closed, the user has gone back without waiting.
    if (!this.route.isDisposed) appNavigator.popUntil('/shopGoodsManagePage');
  }
}
