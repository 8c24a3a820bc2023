import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { tellChange } from '#kv_component_library/navigation/stayCurrent.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { fetchOilPurchaseRecords, fetchOilPurchaseTotal, findDieselId } from './api.ts';
import { showPurchaseForm } from './showPurchaseForm.tsx';

/** What came into the site's tank, and what it has cost. */
export class StorageRecordsController {
  readonly total = new Loaded('stock', fetchOilPurchaseTotal);
  readonly list = new PagedListController(
    'stock',
    async (page) => fetchOilPurchaseRecords(await this.#dieselId, page),
    { id: (record) => record.id, isLast: lastPage.pages },
  );

  #dieselId = Promise.resolve('');

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    this.#dieselId = findDieselId();
    void this.total.load();
    void this.list.refresh();
  }

  /** Who isn't sure whether a purchase was entered looks here. */
  async add(): Promise<void> {
    await showPurchaseForm(this.route);
    if (this.list.state === 'failed') tellChange('stock');
  }
}
