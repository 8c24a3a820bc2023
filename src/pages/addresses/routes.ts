import type { PlaceRecord } from '#common/map/places.ts';
import type { MapPoint } from '#kv_component_library/map/MapOverlayController.ts';
import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';

interface PlaceSearch {
  navTitle: string;
  /** Region in which the search starts. */
  provinceName?: string;
  cityName?: string;
  /** Position from which distances are measured. */
  myLatLng?: MapPoint;
}

export const routes = {
  '/addressBookListPage': (): LazyPage => import('./AddressBookListPage.tsx'),
  '/addressBookSavePage': (): LazyPage => import('./AddressBookSavePage.tsx'),
  '/send_choose_address': (): LazyPage<{ navTitle: string; poi?: Partial<PlaceRecord> }, PlaceRecord> =>
    import('./SendChooseAddressPage.tsx'),
  '/send_search_address': (): LazyPage<PlaceSearch, PlaceRecord> => import('./SendSearchAddressPage.tsx'),
};
