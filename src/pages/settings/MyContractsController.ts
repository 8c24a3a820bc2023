import { fetchAgreements } from '#common/agreements/api.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';

/** Identifies the agreements of this app. */
const systemType = 4;

export class MyContractsController {
  readonly list = new PagedListController('untagged', (query) => fetchAgreements({ ...query, systemType }), {
    id: (agreement) => agreement.id,
    isLast: lastPage.pages,
    errorMessage: '服务器错误',
  });

  start(): void {
    void this.list.refresh();
  }
}
