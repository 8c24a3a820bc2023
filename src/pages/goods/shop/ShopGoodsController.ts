import { makeAutoObservable, observableRef } from 'mobx';
import { okOrShowError, showResult } from '#common/request/okOrShowError.ts';
import { type ApiResponse, sessionExpiredCode } from '#common/request/request.ts';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { invalidateQueries } from '#kv_component_library/navigation/invalidation.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import {
  deleteShopGoods,
  fetchShopGoodsCategories,
  findMallGoodsSku,
  putOnSale,
  queryShopGoods,
  type ShopGoodsFilter,
  takeOffSale,
} from './api.ts';
import { isOnSale, type MallGoodsSku, type SiteMallGoodsSku } from './models.ts';
import { openGoodsForm } from './openGoodsForm.ts';
import { resetRemovedCategory } from './resetRemovedCategory.ts';
import { showStockSheet } from './showStockSheet.tsx';

export const goodsNotFoundText = '未找到该站点商品信息';

interface FetchedGoods {
  goods?: MallGoodsSku;
  /** Null if no response came. */
  errorResponse?: ApiResponse<unknown> | null;
}

/** The list of goods in the site's shop, and the actions for each of them. */
export class ShopGoodsController {
  /** The text in the search field. */
  text = '';
  filter: ShopGoodsFilter = { goodsName: '', state: 'ONLINE' };
  readonly list = new PagedListController('goods', (query) => queryShopGoods(this.filter, query), {
    id: (goods) => goods.id,
    pageSize: 20,
    isLast: lastPage.hasNextPage,
    errorMessage: '获取商品数据失败',
  });
  readonly categories = new Query('goods', fetchShopGoodsCategories);
  readonly #unlessBusy = createBusyGuard();
  /** Another product has just moved under the finger, so a second tap would hit the wrong one. */
  #isMoving = false;

  constructor(readonly route: Route) {
    makeAutoObservable(this, { filter: observableRef }, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
    void this.categories.load();
    const resetFilter = () => this.filterBy({ categoryId: '', goodsName: this.filter.goodsName });
    this.route.onDispose(resetRemovedCategory(this.categories, () => this.filter.categoryId, resetFilter));
  }

  search(text: string): void {
    this.text = text;
    // Clearing the text ends the search. A new one starts with the search key of the keyboard.
    if (!text && this.filter.goodsName) this.filterBy({});
  }

  /** Applies the changed filter together with the text in the search field. */
  filterBy(change: Partial<ShopGoodsFilter>): void {
    this.filter = { ...this.filter, goodsName: this.text.trim(), ...change };
    void this.list.refresh();
  }

  async open(goods: SiteMallGoodsSku): Promise<void> {
    const result = await this.#fetchGoods(goods);
    if (result === 'cancelled') return;
    await this.route.push('/product-show', { id: goods.id, goods: result.goods });
  }

  async edit(goods: SiteMallGoodsSku): Promise<void> {
    const result = await this.#fetchGoods(goods);
    if (result === 'cancelled') return;
    if (result.goods) await openGoodsForm(this.route, goods.id, result.goods);
    else okOrShowError(result.errorResponse, '查询商品失败');
  }

  add(): void {
    void this.route.push('/shopGoodsModifyPage');
  }

  async changeStock(goods: SiteMallGoodsSku): Promise<void> {
    const result = await this.#fetchGoods(goods);
    if (result === 'cancelled') return;
    await showStockSheet(this.route, result.goods ?? goods);
  }

  async toggleSale(goods: SiteMallGoodsSku): Promise<void> {
    if (this.#isMoving) return;
    const isDone = isOnSale(goods)
      ? await this.#change(goods, takeOffSale, '下架')
      : await this.#change(goods, putOnSale, '上架');
    if (!isDone) return;
    this.#isMoving = true;
    this.route.after(500, () => {
      this.#isMoving = false;
    });
  }

  async delete(goods: SiteMallGoodsSku): Promise<void> {
    const isConfirmed = await showConfirmDialog(this.route, '确定要删除该商品？');
    if (isConfirmed) await this.#change(goods, deleteShopGoods, '删除');
  }

  /**
   * Fetches the current version of the goods. Returns 'cancelled' if the user leaves, the login has expired
   * or the goods were deleted.
   */
  async #fetchGoods({ id }: SiteMallGoodsSku): Promise<FetchedGoods | 'cancelled'> {
    // In an object, because `fetchWithLoading` returns null if the user leaves.
    const result = await fetchWithLoading(this.route, async () => ({ response: await findMallGoodsSku(id) }));
    const isLoginExpired = result?.response?.code === sessionExpiredCode;
    if (!result || isLoginExpired) return 'cancelled';

    const { response } = result;
    if (!response?.ok) return { errorResponse: response };
    if (response.data) return { goods: response.data };
    showToast(goodsNotFoundText);
    invalidateQueries('goods');
    return 'cancelled';
  }

  /** Runs one of the three changes that remove the goods from the current list. */
  async #change(goods: SiteMallGoodsSku, change: typeof putOnSale, action: string): Promise<boolean> {
    const response = await this.#unlessBusy(() => runWithLoading(() => change(goods.id)), goods.id);
    const outcome = {
      itemName: goods.siteMallGoodsSkuName,
      done: `${action}成功`,
      failed: goodsNotFoundText,
    };
    const isDone = showResult(response, outcome);
    if (isDone) this.list.remove(goods);
    return isDone;
  }
}
