import { makeAutoObservable } from 'mobx';
import { type PlaceRecord, regionOf } from '#common/map/places.ts';
import { showResult } from '#common/request/okOrShowError.ts';
import { ensureOnline } from '#common/request/request.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import { AddressMapController } from './AddressMapController.ts';
import { addAddress } from './api.ts';
import { addressTypeOf } from './models.ts';

/**
 * Returns the address without the district, because the region already ends with it. Text that the user has typed
 * stays as it is. Such a place has no title.
 */
const addressOf = ({ address, title, adName }: PlaceRecord): string =>
  (title && address.startsWith(adName) ? address.slice(adName.length) : address) + title;

export class AddressBookSaveController {
  readonly map: AddressMapController;
  readonly #unlessBusy = createBusyGuard();

  constructor(readonly route: Route) {
    this.map = new AddressMapController(route, {}, '仓库地址');
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.map.begin();
  }

  async save(): Promise<void> {
    const { chosen, kind: itemName = '' } = this.map;
    const response = await this.#unlessBusy(() => runWithLoading(this.#store));
    const isStored = showResult(response, { itemName, done: '添加成功', failed: '添加失败' });
    // Stay on the page if the user has selected another place meanwhile.
    if (isStored && chosen === this.map.chosen) this.route.close();
  }

  readonly #store = async () => {
    if (!(await ensureOnline())) return null;
    const addressType = addressTypeOf(this.map.kind);
    const place = await this.map.complete();
    if (!place) return null;
    return addAddress({
      region: regionOf(place),
      address: addressOf(place),
      addressType,
      siteLat: place.latLng?.lat ?? null,
      siteLon: place.latLng?.lon ?? null,
    });
  };
}
