import { makeAutoObservable } from 'mobx';
import { followChanges } from '#common/request/followChanges.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { addressPageSize, fetchAddresses } from './api.ts';

export class AddressBookListController {
  readonly list = new PagedListController(fetchAddresses, {
    id: ({ id }) => id,
    pageSize: addressPageSize,
    isLast: lastPage.short,
    refusal: '获取地址失败',
  });

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
    // Who doesn't wait for a new address is here before it is stored.
    this.route.add(followChanges(['address'], this.list.update));
  }

  addAddress(): void {
    void this.route.push('/addressBookSavePage');
  }
}
