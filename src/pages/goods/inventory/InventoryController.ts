import { makeAutoObservable, observableRef } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchShopGoodsCategories } from '#pages/goods/shop/api.ts';
import { resetRemovedCategory } from '../shop/resetRemovedCategory.ts';
import { fetchStockChangeRecords, type StockFilter } from './api.ts';

/** The stock changes of one kind of goods. */
export class StockChanges {
  filter: StockFilter;
  readonly list = new PagedListController('goods', (query) => fetchStockChangeRecords(this.filter, query), {
    id: (record) => record.id,
    errorMessage: '获取数据失败',
  });

  constructor(filter: Pick<StockFilter, 'categoryId'>) {
    this.filter = { startTime: '', endTime: '', ...filter };
    makeAutoObservable(this, { filter: observableRef }, { autoBind: true });
  }

  filterBy(change: Partial<StockFilter>): void {
    this.filter = { ...this.filter, ...change };
    void this.list.refresh();
  }
}

/** The stock of the site's shop. That of its fuel tank has its own controller. */
export class InventoryController {
  readonly shopGoods = new StockChanges({ categoryId: '' });
  readonly packages = new StockChanges({});
  /** The categories of the shop, without an entry for "all". */
  readonly categories = new Query('goods', fetchShopGoodsCategories);

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.categories.load();
    void this.shopGoods.list.refresh();
    const { shopGoods } = this;
    const resetFilter = () => shopGoods.filterBy({ categoryId: '' });
    this.route.onDispose(
      resetRemovedCategory(this.categories, () => shopGoods.filter.categoryId ?? '', resetFilter),
    );
    // Not loaded at first, because the service has no records for packages. The user can still pull down to reload.
    this.packages.list.isComplete = true;
  }
}
