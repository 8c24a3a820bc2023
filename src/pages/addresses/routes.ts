import type { PlaceRecord } from '#common/map/places.ts';
import type { MapPoint } from '#kv_component_library/map/MapOverlayController.ts';
import type { PageCode } from '#kv_component_library/navigation/Pages.ts';

interface PlaceSearch {
  navTitle: string;
  /** Where the search looks first. */
  provinceName?: string;
  cityName?: string;
  /** From where distances are told. */
  myLatLng?: MapPoint;
}

export const routes = {
  '/addressBookListPage': (): PageCode => import('./AddressBookListPage.tsx'),
  '/addressBookSavePage': (): PageCode => import('./AddressBookSavePage.tsx'),
  '/send_choose_address': (): PageCode<{ navTitle: string; poi?: Partial<PlaceRecord> }, PlaceRecord> =>
    import('./SendChooseAddressPage.tsx'),
  '/send_search_address': (): PageCode<PlaceSearch, PlaceRecord> => import('./SendSearchAddressPage.tsx'),
};
