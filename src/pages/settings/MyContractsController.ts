import { type AgreementRecord, fetchAgreements } from '#common/agreements/api.ts';
import { lastPage, PagedListController } from '#kv_component_library/PagedListController.ts';
import { showSuccessIconToast } from '#kv_component_library/toast.tsx';

/** The agreements that belong to this app. */
const systemType = 4;

export class MyContractsController {
  readonly list = new PagedListController<AgreementRecord>(
    async (query) => {
      const answer = await fetchAgreements({ ...query, systemType });
      if (answer && !answer.ok) showSuccessIconToast(answer.message);
      return answer?.ok ? (answer.data ?? {}) : null;
    },
    { isLast: lastPage.pages },
  );

  start(): void {
    void this.list.refresh();
  }
}
