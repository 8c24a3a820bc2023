import { makeAutoObservable } from 'mobx';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { AddressMapController } from './AddressMapController.ts';

/** State of a page on which the user selects a place. Returns it to the page that opened this one. */
export class SendChooseAddressController {
  readonly title: string;
  readonly map: AddressMapController;

  constructor(readonly route: PageRoute<'/send_choose_address'>) {
    const { navTitle, poi } = route.arguments;
    this.title = navTitle;
    this.map = new AddressMapController(route, poi);
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    void this.map.begin();
  }

  async confirm(): Promise<void> {
    const place = await fetchWithLoading(this.route, this.map.complete);
    if (place) this.route.close(place);
  }
}
