import { makeAutoObservable, observableRef, reaction } from 'mobx';
import { fetchDictionary } from '#common/request/fetchDictionary.ts';
import { sessionExpiredCode } from '#common/request/request.ts';
import { errorToastIfAwaited } from '#common/request/withoutErrorToast.ts';
import { settings } from '#common/settings.ts';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { showActionSheet } from '#kv_component_library/dialogs/showActionSheet.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { showWheelPickerSheet } from '#kv_component_library/pickers/showWheelPickerSheet.tsx';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { dial } from '#native/dial.ts';
import { addressPageSize, fetchAddresses } from '#pages/addresses/api.ts';
import { addressForGoods, type SiteMallAddress } from '#pages/addresses/models.ts';
import type { MallGoodsSku } from '../shop/models.ts';
import { fetchGoodsSpecifications, fetchMallGoodsCategoryTree, findCatalogueEntry } from './api.ts';
import { type BaseInfo, baseInfoOf, hasBaseInfo, readBaseInfo } from './baseInfo.ts';
import type { GoodsSpecification, SpecificationArgument } from './models.ts';
import type { ShopGoodsModifyController } from './ShopGoodsModifyController.ts';
import { showCategorySelectSheet } from './showCategorySelectSheet.tsx';
import { catalogueRequest, chosenOf, findUnfilledSpecification, withValue } from './specifications.ts';

/** The steps of the form and their indexes. */
export const FormStep = { baseInfo: 0, specifications: 1, address: 2 } as const;
export type FormStep = (typeof FormStep)[keyof typeof FormStep];

/**
 * State of the form with its three steps. Text from the first step is passed to the page when the user leaves
 * that step, if it is complete. Selected options are passed on at once.
 */
export class GoodsFormController {
  step: FormStep;
  /** The content of the fields in the first step. */
  info: BaseInfo;
  readonly page: ShopGoodsModifyController;
  readonly unitItems = new Query('untagged', () => fetchDictionary('mall_goods_unit'));
  readonly categories = new Query('untagged', errorToastIfAwaited(fetchMallGoodsCategoryTree));
  readonly specifications = new Query('untagged', fetchGoodsSpecifications);
  readonly addresses = new PagedListController('address', fetchAddresses, {
    id: ({ id }) => id,
    pageSize: addressPageSize,
    isLast: lastPage.short,
  });

  constructor(readonly route: Route<unknown, GoodsFormArguments>) {
    const { page, step } = route.arguments;
    this.page = page;
    this.step = step;
    this.info = (!hasBaseInfo(page.goods) && page.unfinished) || baseInfoOf(page.goods);
    makeAutoObservable(this, { page: false, info: observableRef }, { autoBind: true });
  }

  start(): void {
    const { categoryId } = this.page.goods;
    void this.unitItems.load();
    void this.categories.load();
    if (categoryId) void this.specifications.load(categoryId);
    if (this.step === FormStep.address) void this.addresses.reload();
    const list = () => this.addresses.isComplete && this.addresses.items;
    this.route.onDispose(reaction(list, (addresses) => addresses && this.#selectAddress(addresses)));
  }

  /** The units that the user can select, or none if they aren't loaded. */
  get units(): string[] {
    const { stored } = this.page;
    // Existing goods may have a unit that the platform no longer offers.
    if (stored && stored.unitType !== 'CUSTOM' && stored.unit === this.info.unit) return [];
    return (this.unitItems.data ?? []).flatMap(({ dictLabel }) => dictLabel || []);
  }

  /** Whether the form can be submitted. If something is missing in the second step, submitting shows a message. */
  get isReady(): boolean {
    return this.isDone(FormStep.baseInfo) && !!this.page.goods.siteMallAddressId;
  }

  isDone(step: FormStep): boolean {
    if (step === FormStep.baseInfo) return Object.values(this.info).every((value) => value !== '');
    return !!this.page.goods.categoryId;
  }

  /** Goes to any step. Missing values only matter when the form is submitted. */
  goTo(step: FormStep): void {
    if (step === this.step) return;
    if (this.step === FormStep.baseInfo) this.#takeBaseInfo();
    this.step = step;
    if (step === FormStep.address) void this.addresses.reload();
  }

  /** Whether all specifications are filled in. Otherwise it makes no sense to search the catalogue. */
  get #isSpecified(): boolean {
    const { skuData } = this.page.goods;
    return !!this.specifications.data?.every((one) => chosenOf(one, skuData).text.trim());
  }

  submitBaseInfo(): void {
    const fault = this.#takeBaseInfo();
    if (fault) showToast(fault);
    else this.goTo(FormStep.specifications);
  }

  async submitSpecifications(): Promise<void> {
    if (await this.#findInCatalogue()) this.goTo(FormStep.address);
  }

  async finish(): Promise<void> {
    const fault = this.#takeBaseInfo();
    if (!this.page.goods.siteMallAddressId) showToast('请选择提货地址');
    else if (fault) {
      this.step = FormStep.baseInfo;
      showToast(this.isReady ? fault : '请填写商品基本信息');
    } else if (!this.#isSpecified || (await this.#findInCatalogue())) this.route.close();
  }

  enter(change: Partial<BaseInfo>): void {
    this.info = { ...this.info, ...change };
    this.page.unfinished = this.info;
  }

  async chooseUnitKind(): Promise<void> {
    const index = await showActionSheet(this.route, ['系统单位', '自定义单位'], { dismissible: false });
    const hasOwnUnit = index === 1;
    if (index !== undefined && hasOwnUnit !== this.info.hasOwnUnit) this.enter({ hasOwnUnit, unit: '' });
  }

  /**
   * Passes the text from the first step to the page. If it is invalid, returns an error message and changes
   * nothing.
   */
  #takeBaseInfo(): string | undefined {
    const read = readBaseInfo(this.info, this.units);
    if ('fault' in read) return read.fault;
    this.page.take(read.change);
  }

  async chooseCategory(): Promise<void> {
    if (!this.categories.data) void this.categories.load(true);
    const { categoryId } = this.page.goods;
    const chosen = await showCategorySelectSheet(this.route, this.categories, categoryId);
    if (!chosen || chosen.id === categoryId) return;
    this.#takeUncatalogued({ categoryId: chosen.id, categoryName: chosen.path, skuData: [] });
    this.specifications.reset();
    void this.specifications.load(chosen.id);
  }

  async chooseValue(specification: GoodsSpecification): Promise<void> {
    const options = specification.specificationArgRspDTOList;
    const { argument } = chosenOf(specification, this.page.goods.skuData);
    const index = await showWheelPickerSheet(this.route, {
      title: specification.specificationName,
      options: options.map((option) => option.arguments),
      selected: argument?.arguments,
    });
    const chosen = options[index ?? -1];
    if (chosen && chosen !== argument) this.enterValue(specification, chosen);
  }

  enterValue(specification: GoodsSpecification, argument: SpecificationArgument, typed?: string): void {
    const skuData = withValue(this.page.goods.skuData, specification, argument, typed);
    this.#takeUncatalogued({ skuData });
  }

  /** Changes the goods and removes their catalogue ids, because these belong to the previous specifications. */
  #takeUncatalogued(change: Partial<MallGoodsSku>): void {
    this.page.take({ ...change, goodsSkuId: null, goodsSpuId: null });
  }

  /**
   * Finds the catalogue ids for the selected specifications. Returns false if there are none, and tells the
   * user why.
   */
  async #findInCatalogue(): Promise<boolean> {
    const { categoryId, goodsSkuId, skuData } = this.page.goods;
    if (goodsSkuId) return true;

    const { data: specifications } = this.specifications;
    const untyped = findUnfilledSpecification(specifications ?? [], skuData);
    if (!categoryId) return this.#showSpecifications('商品品类不能为空');
    if (!specifications) return this.#showSpecifications('规格参数尚未加载，请稍后重试');
    if (untyped) return this.#showSpecifications(`请输入${untyped.specificationName}`);

    const request = catalogueRequest(specifications, skuData);
    const response = await fetchWithLoading(this.route, () => findCatalogueEntry(categoryId, request));
    if (!response) return false;
    if (response.ok && response.data) {
      this.page.take(response.data);
      return true;
    }
    if (response.code !== sessionExpiredCode) {
      void this.#offerHelp((!response.ok && response.message) || '未找到符合该品类与规格的商品');
    }
    return this.#showSpecifications();
  }

  /** Returns to the step where the user can correct the specifications. */
  #showSpecifications(message?: string): false {
    if (message) showToast(message);
    this.step = FormStep.specifications;
    return false;
  }

  /** Customer service can add missing entries to the catalogue. */
  async #offerHelp(message: string): Promise<void> {
    const needsHelp = await showConfirmDialog(this.route, message, '联系客服');
    if (needsHelp) dial(settings.hotline);
  }

  chooseAddress(address: SiteMallAddress): void {
    this.page.take({ siteMallAddressId: address.id, sitMallAddressStr: addressForGoods(address) });
  }

  /** Updates the selected address, because it may have been changed or deleted. */
  #selectAddress(addresses: readonly SiteMallAddress[]): void {
    const { siteMallAddressId } = this.page.goods;
    const address = addresses.find(({ id }) => id === siteMallAddressId);
    if (address) this.chooseAddress(address);
    else if (siteMallAddressId) this.page.take({ siteMallAddressId: null, sitMallAddressStr: null });
  }
}

export interface GoodsFormArguments {
  page: ShopGoodsModifyController;
  step: FormStep;
}
