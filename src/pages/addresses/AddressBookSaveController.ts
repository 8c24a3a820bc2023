import { makeAutoObservable } from 'mobx';
import { tellOutcome } from '#common/request/accepted.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { oneAtATime } from '#kv_component_library/state/oneAtATime.ts';
import { AddressMapController } from './AddressMapController.ts';
import { addAddress } from './api.ts';
import { addressTypeOf } from './models.ts';

export class AddressBookSaveController {
  readonly map: AddressMapController;
  readonly #once = oneAtATime();

  constructor(readonly route: Route) {
    this.map = new AddressMapController(route, {}, '仓库地址');
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.map.begin();
  }

  async save(): Promise<void> {
    const isStored = await this.#once(() => runWithLoading(this.#store));
    if (isStored) this.route.close();
  }

  readonly #store = async (): Promise<boolean> => {
    const place = await this.map.complete();
    if (!place) return false;
    const { title: kind, address, provinceName, cityName, adName, latLng } = place;
    const answer = await addAddress({
      // A municipality is its own city.
      region: [...new Set([provinceName, cityName, adName])].join(''),
      address,
      addressType: addressTypeOf(kind),
      siteLat: latLng?.lat ?? null,
      siteLon: latLng?.lon ?? null,
    });
    return tellOutcome(answer, { about: kind, done: '添加成功', failed: '添加失败' });
  };
}
