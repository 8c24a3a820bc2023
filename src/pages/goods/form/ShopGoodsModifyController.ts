import { compareStructural, makeAutoObservable, observableRef, reaction } from 'mobx';
import { draftRestoredText } from '#common/FormDraft.ts';
import { mergeEdits } from '#common/models/mergeEdits.ts';
import { addedBefore } from '#common/request/addedBefore.ts';
import { showResult } from '#common/request/okOrShowError.ts';
import { ensureOnline, noResponseCode } from '#common/request/request.ts';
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

/** A unit belongs to a kind; what describes goods is a text or pictures, not both. */
const fieldGroups = [
  ['unit', 'unitType'],
  ['description', 'detailPictures'],
] as const;

const leaveMessage = '确定退出吗？商品信息还未保存！';

/** Goods of the site's shop that are being added or, when the page was opened with an `id`, changed. */
export class ShopGoodsModifyController {
  /** All but pictures and description, which the page itself edits. */
  goods = MallGoodsSku.read({});
  /** What has been typed about new ones: it waits until all of it is there. */
  unfinished: BaseInfo | undefined;
  readonly mainPictures: GoodsPictures;
  readonly detailPictures: GoodsPictures;
  description = '';
  /** Goods are described by a text or by pictures. Both stay, one is sent. */
  isDescribedByText = true;
  /** What the page has shown of stored ones, and all that was tried to be stored of them. */
  readonly #before: MallGoodsSku[] = [];
  /** Where stored ones are collected, with its region and without. */
  #chosenAddress: { text: string; address: string } | undefined;
  /** New ones that may have been added: nobody could find out. */
  #unsure: MallGoodsSku | undefined;
  readonly #unlessBusy = createBusyGuard();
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

  /** Who opens the page has just read them. */
  get stored(): MallGoodsSku | undefined {
    return this.route.arguments.goods;
  }

  start(): void {
    this.#resume();
    void this.#showAddress(this.goods.siteMallAddressId);
    const entered = () => {
      const { goods, ...others } = this.#entered;
      // The address may get another text by itself.
      return { ...others, goods: { ...goods, sitMallAddressStr: null } };
    };
    const saveDraft = () => void this.#draft.save(this.#entered);
    this.route.onDispose(reaction(entered, saveDraft, { equals: compareStructural }));
    void this.mainPictures.restore();
    void this.detailPictures.restore();
  }

  /** What the phone keeps until it is sent. */
  get #entered(): GoodsDraft {
    const { goods, stored, description, isDescribedByText, unfinished } = this;
    // Those that are still on their way have no id yet.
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

  /** The page names the stored address without its region, which is stored all the same. */
  get addressText(): string | null {
    const { sitMallAddressStr } = this.goods;
    return this.#chosenAddress?.text === sitMallAddressStr ? this.#chosenAddress.address : sitMallAddressStr;
  }

  take(change: Partial<MallGoodsSku>): void {
    this.goods = { ...this.goods, ...change };
  }

  async leave(): Promise<void> {
    if (!(await showConfirmDialog(this.route, leaveMessage))) return;
    this.route.close();
    await this.#draft.discard();
  }

  /** New goods are put on sale at once or kept in store; others stay what they are. */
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
    const send = () => (this.id ? this.#update(goods) : this.#draft.whileSending(() => this.#add(goods)));
    const response = await this.#unlessBusy(() => runWithLoading(send));
    const itemName = goods.siteMallGoodsSkuName ?? '';
    const done = this.id ? '保存成功' : '添加成功';
    const failed = this.id ? '保存失败' : '添加失败';
    if (showResult(response, { itemName, done, failed })) {
      // Who has gone back meanwhile and changed more isn't done yet. New goods are in the list by now.
      if (!this.id || compareStructural(record, this.#record)) this.#returnToList();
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

  /** What others have changed meanwhile stays. */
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
    // Where others have chosen the address, its text is theirs, too.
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
    // Without an id they would pass for new ones.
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

  /** The address may have been changed since the goods were stored. */
  async #showAddress(id: string | null): Promise<void> {
    if (!id) return;
    const response = await fetchAddress(id);
    if (response?.ok && response.data && this.goods.siteMallAddressId === id) {
      const change = { sitMallAddressStr: addressForGoods(response.data) };
      this.#chosenAddress = { text: change.sitMallAddressStr, address: response.data.address };
      this.take(change);
      // The stored goods get the new text, too, because the user hasn't changed it. The form may already have another
      // address than these goods: it can open with restored input.
      const [shown] = this.#before;
      if (shown?.siteMallAddressId === id) Object.assign(shown, change);
    }
  }

  #returnToList(): void {
    void this.#draft.discard();
    // Who hasn't waited may be there already.
    if (!this.route.isDisposed) appNavigator.popUntil('/shopGoodsManagePage');
  }
}
