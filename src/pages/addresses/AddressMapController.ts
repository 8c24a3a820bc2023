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
/** Where the map begins when nothing is known; in degrees. */
const capital = { lat: 39.6, lon: 116.3 };
/** ms after which nobody waits for the phone's position any more; it may still come. */
const timeoutMs = 2000;
/** Metres around a tap within which a place can give it its words: first looked at closely, then further away. */
const tapReaches = [1000, 10_000];

/** Lets the user choose one place, by a tap on the map or by a word. */
export class AddressMapController {
  readonly overlay = new MapOverlayController();
  readonly results = new Query('untagged', (word: string) => this.#search(word), {
    errorMessage: '搜索失败',
  });
  word = '';
  region: RegionNames;
  /** Where the phone is. */
  here: MapPoint | null = null;
  /** With the words as the user has corrected them. */
  chosen: PlaceRecord | null = null;
  /** In the address book: what kind of address it will be. */
  kind: string | undefined;
  #stopWaiting = () => {};
  /** Settles when the phone's position is known or isn't waited for any more. */
  #located = Promise.resolve();
  #cityAround = '';
  /** Where the map looks for want of anything better. */
  #defaultCamera: MapCamera | null = null;

  constructor(
    readonly route: Route,
    /** Where the page that asks begins. */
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
    // An earlier question that fails late takes back nothing.
    if (!here) return null;
    this.here = here;
    this.overlay.setMarkers('here', [hereMarker(here)]);
    this.#lookAround(here);
    return here;
  }

  /** The phone's position takes the place of a guess, however late it comes. */
  #lookAround(here: MapPoint): void {
    if (this.overlay.camera === this.#defaultCamera && !this.overlay.isTouched)
      this.overlay.setCentre(here, 16);
    this.#cityAround = '';
    const { data, state } = this.results;
    if (!this.region.province && (state === 'loading' || !data?.length)) this.setWord(this.word);
  }

  async goHere(): Promise<void> {
    if (!(await ensureLocationPermission(this.route))) return;
    // The card's place stays in sight: it is what "确定" takes.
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

  /** The city in which the user is. */
  async #findCityAround(): Promise<string> {
    await this.#located;
    if (!this.#cityAround && this.here) {
      const response = await fetchRegionAt(this.here);
      if (response?.ok && response.data) {
        this.#cityAround = nameOfCity(response.data.city, response.data.province);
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

  /** Metres from the phone; null when either position isn't known. */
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

  /** The chosen place with its region; null when that could not be found out, and the user knows. */
  async complete(): Promise<PlaceRecord | null> {
    return this.chosen && withRegion(this.chosen);
  }
}

/** The tapped point itself, in the words of the place closest to it; on empty ground, in those of its region. */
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
  // What the user has confirmed is what is stored.
  if (detailOf(place)) return named;
  // Details begin with the district.
  return { ...named, address: formatAddress.replace(regionOf({ ...named, adName: '' }), '') };
}
