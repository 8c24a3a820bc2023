import { makeAutoObservable } from 'mobx';
import type { PlaceRecord } from '#common/map/places.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { askFirst } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { AddressMapController } from './AddressMapController.ts';

/** Answers the chosen place to whom opened the page. */
export class SendChooseAddressController {
  readonly title: string;
  readonly map: AddressMapController;

  constructor(readonly route: Route) {
    const { navTitle, poi } = route.arguments;
    this.title = String(navTitle ?? '');
    this.map = new AddressMapController(route, poi as Partial<PlaceRecord> | undefined);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.map.begin();
  }

  async confirm(): Promise<void> {
    const place = await askFirst(this.route, this.map.complete);
    if (place) this.route.close(place);
  }
}
