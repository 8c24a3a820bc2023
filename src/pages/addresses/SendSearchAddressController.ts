import { makeAutoObservable } from 'mobx';
import { distanceBetween } from '#common/map/distance.ts';
import { type PlaceRecord, placesPageSize, searchPlaces } from '#common/map/places.ts';
import { showRegionSheet } from '#common/regions/showRegionSheet.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';

/** The map service returns no more pages. */
const maxPages = 98;

export class SendSearchAddressController {
  readonly title: string;
  word = '';
  cityName: string;
  provinceName: string;
  readonly list = new PagedListController(
    'untagged',
    ({ pageNum }) => searchPlaces(this.#searched, this.cityName, pageNum),
    {
      // Villages can have the same name, so the whole place is the id.
      id: (place) => JSON.stringify(place),
      pageSize: placesPageSize,
      isLast: (page, query) => lastPage.short(page, query) || query.pageNum === maxPages,
      errorMessage: '搜索失败',
    },
  );
  /** The submitted search text. `word` may have changed by the time the next page is loaded. */
  #searched = '';

  constructor(readonly route: PageRoute<'/send_search_address'>) {
    const { navTitle, cityName, provinceName } = route.arguments;
    this.title = navTitle;
    this.cityName = cityName || '西安市';
    this.provinceName = provinceName || '陕西省';
    // Nothing is loaded until the user searches.
    this.list.isComplete = true;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  setWord(word: string): void {
    this.word = word;
  }

  search(): void {
    this.#searched = this.word;
    void this.list.refresh();
  }

  async chooseCity(): Promise<void> {
    const { provinceName, cityName } = this;
    const chosen = await showRegionSheet(this.route, { provinceName, cityName });
    if (!chosen) return;
    this.provinceName = chosen.provinceName;
    this.cityName = chosen.cityName;
    this.search();
  }

  distanceTo({ latLng }: PlaceRecord): number | null {
    const from = this.route.arguments.myLatLng;
    return from && latLng ? distanceBetween(from, latLng) : null;
  }

  /** Returns the place, and closes this page and the one below, which was opened to select a place, too. */
  choose(place: PlaceRecord): void {
    this.route.close(place);
    appNavigator.pop(place);
  }
}
