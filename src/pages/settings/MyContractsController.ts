import { type AgreementRecord, fetchAgreements } from '#common/agreements/api.ts';
import { accepted } from '#common/request/accepted.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';

/** The agreements that belong to this app. */
const systemType = 4;

export class MyContractsController {
  readonly list = new PagedListController<AgreementRecord>(
    async (query) => {
      const answer = await fetchAgreements({ ...query, systemType });
      return accepted(answer) ? answer.data : null;
    },
    { id: (agreement) => agreement.id, isLast: lastPage.pages },
  );

  start(): void {
    void this.list.refresh();
  }
}
