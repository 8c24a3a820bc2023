import { makeAutoObservable } from 'mobx';
import { okOrShowError, showResult } from '#common/request/okOrShowError.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { confirmThen } from '#kv_component_library/state/confirmThen.ts';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { siteVicinity, type Vicinity } from '#pages/home/api.ts';
import { deleteSiteBargainPrice, fetchBargainPricePage } from './api.ts';
import { fetchDraft } from './fetchDraft.ts';
import { type BargainPrice, bargainStatuses } from './models.ts';
import { openReleaseMarketingSheet } from './openReleaseMarketingSheet.tsx';

/** Arguments of the page. */
export interface BargainRecordsArguments {
  vicinity?: Vicinity;
  /** Index of the initial tab. */
  index?: number;
}

/** The list of the site's special prices ("bargains") for freight routes. */
export class BargainRecordsController {
  tab: number;
  readonly list = new PagedListController('offer', (query) => fetchBargainPricePage(this.status, query), {
    id: (record: BargainPrice) => record.id,
    isLast: lastPage.pages,
  });
  readonly #unlessBusy = createBusyGuard();

  constructor(readonly route: PageRoute<'/release_market_records'>) {
    this.tab = this.route.arguments.index ?? 0;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  get status() {
    return bargainStatuses[this.tab]?.value ?? 'notStart';
  }

  start(): void {
    void this.list.refresh();
  }

  selectTab(tab: number): void {
    this.tab = tab;
    void this.list.refresh();
  }

  /** Loads the current version for the form, because others may have changed it. */
  async edit({ id }: BargainPrice): Promise<void> {
    const { vicinity = siteVicinity() } = this.route.arguments;
    const response = await fetchWithLoading(this.route, () => fetchDraft(id, vicinity));
    if (okOrShowError(response, '获取营销活动失败')) openReleaseMarketingSheet(this.route, response.data);
    // The special price may have ended.
    else if (response) void this.list.refetch();
  }

  async end(record: BargainPrice): Promise<void> {
    const { status } = this;
    const end = () => deleteSiteBargainPrice(record);
    const response = await this.#unlessBusy(
      confirmThen(this.route, '确认要结束该营销活动吗？', end, '确认'),
      record.id,
    );
    const outcome = { itemName: '营销活动', done: '失效成功', failed: '操作失败', look: 'square' } as const;
    // The user may have switched to another tab meanwhile.
    if (showResult(response, outcome) && status === this.status) this.list.remove(record);
  }
}
