import { makeAutoObservable } from 'mobx';
import { showResult } from '#common/request/okOrShowError.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { confirmThen } from '#kv_component_library/state/confirmThen.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { changeReleases, deleteMarketingRelease, endMarketingRelease, queryReleases } from './api.ts';
import type { MarketingReleaseRecord } from './models.ts';

/** The list of the site's advertisements. */
export class ReleaseMarketRecordsController {
  readonly list = new PagedListController('offer', queryReleases, {
    id: (record) => record.id,
    isLast: lastPage.short,
  });

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
  }

  /**
   * Opens the page for a new advertisement. If the user came from there, goes back instead, so that the pages
   * don't pile up.
   */
  openRelease(): void {
    if (!appNavigator.popUntil('/newReleaseMarketingView')) void this.route.push('/newReleaseMarketingView');
  }

  /** Called when an advertisement has ended. Waits a moment, so that the service knows it, too. */
  reloadSoon(): void {
    this.route.after(1000, this.list.refetch);
  }

  async end({ id }: MarketingReleaseRecord): Promise<void> {
    const end = () => endMarketingRelease(id);
    const response = await changeReleases(confirmThen(this.route, '确认要结束该营销活动吗？', end));
    showResult(response, { itemName: '营销活动', done: '失效成功', failed: '操作失败', look: 'icon' });
  }

  async delete(record: MarketingReleaseRecord): Promise<void> {
    const remove = () => deleteMarketingRelease(record.id);
    const response = await changeReleases(confirmThen(this.route, '确认要删除该营销记录信息？', remove));
    if (showResult(response, { itemName: '营销记录', done: '删除成功', failed: '删除失败', look: 'icon' })) {
      this.list.remove(record);
    }
  }
}
