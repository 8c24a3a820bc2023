import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { addressPageSize, fetchAddresses } from './api.ts';

export class AddressBookListController {
  readonly list = new PagedListController('address', fetchAddresses, {
    id: ({ id }) => id,
    pageSize: addressPageSize,
    isLast: lastPage.short,
    errorMessage: '获取地址失败',
  });

  start(): void {
    void this.list.refresh();
  }
}
