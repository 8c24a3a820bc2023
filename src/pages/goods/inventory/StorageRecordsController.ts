import { makeAutoObservable } from 'mobx';
import { followChanges } from '#common/request/followChanges.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { fetchOilPurchaseRecords, fetchOilPurchaseTotal, findDieselId } from './api.ts';
import { showPurchaseForm } from './showPurchaseForm.tsx';

/** What came into the site's tank, and what it has cost. */
export class StorageRecordsController {
  readonly total = new Loaded(fetchOilPurchaseTotal);
  readonly list = new PagedListController(
    async (page) => fetchOilPurchaseRecords(await this.#dieselId, page),
    {
      id: (record) => record.id,
      isLast: lastPage.pages,
      refusal: '获取入库记录失败',
    },
  );

  #dieselId = Promise.resolve('');

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    this.#dieselId = findDieselId();
    void this.total.load();
    void this.list.refresh();
    // A purchase may be in the books only when the user has long come back to them.
    this.route.add(followChanges(['stock'], this.#update));
  }

  /** Who isn't sure whether a purchase was entered looks here. */
  async add(): Promise<void> {
    await showPurchaseForm(this.route);
    if (this.list.state === 'failed') this.#update();
  }

  readonly #update = (): void => {
    void this.total.load();
    void this.list.update();
  };
}
