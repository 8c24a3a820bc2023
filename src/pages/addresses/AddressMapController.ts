import { makeAutoObservable, observableRef } from 'mobx';
import { distanceBetween } from '#common/map/distance.ts';
import {
  detailOf,
  fetchNearestPlace,
  fetchRegionAt,
  PlaceRecord,
  regionOf,
  searchPlaces,
} from '#common/map/places.ts';
import type { RegionNames } from '#common/regions/RegionPicker.tsx';
import { nameOfCity } from '#common/regions/regions.ts';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { sleep } from '#common/sleep.ts';
import { showAddressEditDialog } from '#common/views/showAddressEditDialog.tsx';
import {
  type MapCamera,
  MapOverlayController,
  type MapPoint,
} from '#kv_component_library/map/MapOverlayController.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import {
  ensureLocationPermission,
  requestExactPosition,
} from '#kv_component_library/permissions/ensurePermission.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { locate } from '#native/position.ts';
import { hereMarker, placeMarker } from './mapMarkers.tsx';

const unusable = '当前选点不可用';
/** Initial centre of the map if no position is known, in degrees. */
const capital = { lat: 39.6, lon: 116.3 };
/** Time in ms after which the page no longer waits for the phone's position. The position may still arrive later. */
const timeoutMs = 2000;
/**
 * Search radius in metres for the place that gives a tapped point its name. The second one is tried if the
 * first finds nothing.
 */
const tapReaches = [1000, 10_000];

/** Lets the user select a place by tapping the map or by searching. */
export class AddressMapController {
  readonly overlay = new MapOverlayController();
  readonly results = new Query('untagged', (word: string) => this.#search(word), {
    errorMessage: '搜索失败',
  });
  word = '';
  region: RegionNames;
  /** The phone's position. */
  here: MapPoint | null = null;
  /** The selected place, including the user's corrections to its address. */
  chosen: PlaceRecord | null = null;
  /** Kind of the new address, only in the address book. */
  kind: string | undefined;
  #stopWaiting = () => {};
  /** Resolves when the phone's position is known or the page no longer waits for it. */
  #located = Promise.resolve();
  #cityAround = '';
  /** The initial camera, used until a better position is known. */
  #defaultCamera: MapCamera | null = null;

  constructor(
    readonly route: Route,
    /** The place that the page shows at first. */
    readonly start: Partial<PlaceRecord> = {},
    kind?: string,
  ) {
    this.kind = kind;
    this.region = { province: start.provinceName, city: start.cityName, area: start.adName };
    makeAutoObservable(this, { chosen: observableRef, here: observableRef }, { autoBind: true });
  }

  async begin(): Promise<void> {
    const { latLng } = this.start;
    if (latLng) {
      this.overlay.setMarkers('place', [placeMarker(latLng)]);
      this.overlay.setCentre(latLng);
    }
    this.#located = this.#awaitPosition();
    await this.#located;
    if (this.overlay.camera) return;
    this.overlay.setCentre(this.here ?? capital, 16);
    this.#defaultCamera = this.overlay.camera;
  }

  async #awaitPosition(): Promise<void> {
    if (await ensureLocationPermission(this.route)) await Promise.race([this.#findHere(), sleep(timeoutMs)]);
  }

  async #findHere(): Promise<MapPoint | null> {
    const here = await locate(requestExactPosition);
    // Keep the known position if a later request fails.
    if (!here) return null;
    this.here = here;
    this.overlay.setMarkers('here', [hereMarker(here)]);
    this.#lookAround(here);
    return here;
  }

  /** Moves the map to the phone's position, unless the user has moved it or a place was selected. */
  #lookAround(here: MapPoint): void {
    if (this.overlay.camera === this.#defaultCamera && !this.overlay.isTouched)
      this.overlay.setCentre(here, 16);
    // Results from before the position was known come from the capital.
    const wasUnknown = !this.#cityAround;
    this.#cityAround = '';
    const { data, state } = this.results;
    if (!this.region.province && (wasUnknown || state === 'loading' || !data?.length))
      this.setWord(this.word);
  }

  async goHere(): Promise<void> {
    if (!(await ensureLocationPermission(this.route))) return;
    // If a place is selected, its marker stays, because "确定" will use it.
    if (!this.chosen) this.overlay.setMarkers('place', []);
    const here = await fetchWithLoading(this.route, () => this.#findHere());
    if (here) this.overlay.setCentre(here, 16);
    else if (this.route.isOnTop) showToast('暂时无法获取当前位置，请检查手机定位是否开启', 4);
  }

  async tap(point: MapPoint): Promise<void> {
    const place = await fetchWithLoading(this.route, () => describePoint(point));
    if (place) this.select(place);
  }

  setWord(word: string): void {
    this.word = word;
    this.#stopWaiting();
    if (word) this.#stopWaiting = this.route.after(200, () => void this.results.load(word));
    else this.results.reset();
  }

  setRegion(region: RegionNames): void {
    this.region = region;
    this.setWord(this.word);
  }

  async #search(word: string) {
    const { province = '', city = '' } = this.region;
    return searchPlaces(word, nameOfCity(city, province) || province || (await this.#findCityAround()));
  }

  /** Returns the city in which the user is. */
  async #findCityAround(): Promise<string> {
    await this.#located;
    if (!this.#cityAround && this.here) {
      const response = await fetchRegionAt(this.here);
      if (response?.ok && response.data) {
        const { city, province } = response.data;
        // Map services leave the city of a municipality empty.
        this.#cityAround = nameOfCity(city, province) || province;
      }
    }
    return this.#cityAround || '北京市';
  }

  select(place: PlaceRecord): void {
    const { latLng } = place;
    if (!latLng) {
      showToast(unusable);
      return;
    }
    this.setWord('');
    this.chosen = place;
    this.overlay.setMarkers('place', [placeMarker(latLng)]);
    this.overlay.setCentre(latLng, 16);
  }

  /** Returns the distance to the phone in metres, or null if either position is unknown. */
  distanceTo({ latLng }: PlaceRecord): number | null {
    return this.here && latLng && distanceBetween(this.here, latLng);
  }

  async correct(): Promise<void> {
    const { chosen, kind } = this;
    if (!chosen) return;
    const { title, address } = chosen;
    const words = kind ? { kind, detail: detailOf(chosen) } : { title, detail: address };
    const entered = await showAddressEditDialog(this.route, words);
    if (!entered) return;
    this.chosen = { ...chosen, address: entered.detail, title: entered.title ?? '' };
    this.kind = entered.kind;
  }

  closeCard(): void {
    this.chosen = null;
  }

  /** Returns the selected place with its region, or shows an error and returns null if the region can't be loaded. */
  async complete(): Promise<PlaceRecord | null> {
    return this.chosen && withRegion(this.chosen);
  }
}

/**
 * Returns a place at the tapped point, with the name of the nearest known place, or of the region if there is
 * none.
 */
async function describePoint(point: MapPoint): Promise<PlaceRecord | null> {
  for (const radius of tapReaches) {
    const response = await fetchNearestPlace(point, radius);
    if (!okOrShowError(response)) return null;
    if (response.data) return { ...response.data, latLng: point };
  }
  return withRegion(PlaceRecord.read({ latLng: point }));
}

async function withRegion(place: PlaceRecord): Promise<PlaceRecord | null> {
  if (!place.latLng || place.provinceName) return place;
  const response = await fetchRegionAt(place.latLng);
  if (!okOrShowError(response)) return null;
  if (response.data?.country !== '中国') {
    showToast(unusable);
    return null;
  }
  const { province, city, district, formatAddress } = response.data;
  const named = { ...place, provinceName: province, cityName: city, adName: district };
  // Keep the address that the user has confirmed.
  if (detailOf(place)) return named;
  // The address should start with the district.
  return { ...named, address: formatAddress.replace(regionOf({ ...named, adName: '' }), '') };
}
