import { makeAutoObservable } from 'mobx';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchPickupStoreInfo, fetchPlatformProductDetail } from './api.ts';
import { showLaborFeeDialog } from './showLaborFeeDialog.tsx';

/** Goods of the platform, and what the site gets for them. */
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

  /** Not that of a site: the argument's name is older than what it holds. */
  get #recordId(): string {
    return this.route.arguments.siteId;
  }

  get hasLaborFee(): boolean {
    const { maintenanceService, chargeLaborFee } = this.store.data ?? {};
    return maintenanceService === 1 && chargeLaborFee === 1;
  }

  /** An offer has run out: the service needs a moment to know it, too. */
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
