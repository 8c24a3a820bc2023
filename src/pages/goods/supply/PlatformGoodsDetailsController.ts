import { makeAutoObservable } from 'mobx';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchPickupStoreInfo, fetchPlatformProductDetail } from './api.ts';
import { showLaborFeeDialog } from './showLaborFeeDialog.tsx';

/** The details of goods of the platform, and the fees that the site earns with them. */
export class PlatformGoodsDetailsController {
  readonly detail = new Query(
    'untagged',
    () => fetchPlatformProductDetail(this.route.arguments.platformProductId ?? ''),
    { errorMessage: '请求失败' },
  );
  readonly store = new Query('supply', () => fetchPickupStoreInfo(this.#recordId));

  constructor(readonly route: PageRoute<'/trovikGoodsDetailsPage'>) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.detail.load();
    void this.store.load();
  }

  /** Id of the site's record for these goods. The name of the argument is misleading: it isn't the id of a site. */
  get #recordId(): string {
    return this.route.arguments.siteId;
  }

  get hasLaborFee(): boolean {
    const { maintenanceService, chargeLaborFee } = this.store.data ?? {};
    return maintenanceService === 1 && chargeLaborFee === 1;
  }

  /** Called when an offer has ended. Waits a moment, so that the service knows it, too. */
  reloadSoon(): void {
    this.route.after(1000, this.detail.load);
  }

  async editLaborFee(): Promise<void> {
    const { productName = '', specifications } = this.detail.data ?? {};
    await showLaborFeeDialog(this.route, {
      recordId: this.#recordId,
      productName,
      categoryName: specifications?.categoryName ?? '',
      laborFee: this.store.data?.laborFee ?? null,
    });
  }
}
