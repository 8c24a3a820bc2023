import { makeAutoObservable } from 'mobx';
import { invalidateQueries } from '#kv_component_library/navigation/invalidation.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchOilPurchaseRecords, fetchOilPurchaseTotal, findDieselId } from './api.ts';
import { showPurchaseForm } from './showPurchaseForm.tsx';

/** The purchases for the site's fuel tank and their cost. */
export class StorageRecordsController {
  readonly total = new Query('stock', fetchOilPurchaseTotal);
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

  /**
   * Opens the form for a purchase. Afterwards reloads a failed list, because users check there whether the
   * purchase was added.
   */
  async add(): Promise<void> {
    await showPurchaseForm(this.route);
    if (this.list.state === 'failed') invalidateQueries('stock');
  }
}
