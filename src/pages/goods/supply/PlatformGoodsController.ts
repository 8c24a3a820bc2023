import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { fetchPickupStoreProducts } from './api.ts';
import type { PickupStoreProduct } from './models.ts';
import { showLaborFeeDialog } from './showLaborFeeDialog.tsx';

export class PlatformGoodsController {
  readonly list = new PagedListController('supply', fetchPickupStoreProducts, {
    id: ({ id }) => id,
    isLast: lastPage.pages,
  });

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.list.refresh();
  }

  openDetails({ id, rspDTO }: PickupStoreProduct): void {
    void this.route.push('/trovikGoodsDetailsPage', { siteId: id, platformProductId: rspDTO.id });
  }

  async editLaborFee({ id, laborFee, rspDTO }: PickupStoreProduct): Promise<void> {
    const { productName, specifications } = rspDTO;
    await showLaborFeeDialog(this.route, {
      recordId: id,
      productName,
      categoryName: specifications.categoryName,
      laborFee,
    });
  }
}
