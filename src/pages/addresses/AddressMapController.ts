import { makeAutoObservable, observableRef } from 'mobx';
import { distanceBetween } from '#common/map/distance.ts';
import { fetchPlaceAround, fetchRegionAt, type PlaceRecord, searchPlaces } from '#common/map/places.ts';
import { ensureLocationPermission } from '#common/permissions/ensurePermission.ts';
import type { RegionNames } from '#common/regions/RegionPicker.tsx';
import { nameOfCity } from '#common/regions/regions.ts';
import { accepted } from '#common/request/accepted.ts';
import { sleep } from '#common/sleep.ts';
import { showAddressEditDialog } from '#common/views/showAddressEditDialog.tsx';
import { MapOverlayController, type MapPoint } from '#kv_component_library/map/MapOverlayController.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { askFirst } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { locate } from '#native/position.ts';
import { readSiteInfo } from '#pages/site/models.ts';
import { hereMarker, placeMarker } from './mapMarkers.tsx';

/** A place in the words that the user can correct. */
interface ChosenAddress {
  place: PlaceRecord;
  title: string;
  detail: string;
}

/** Where the map begins when nothing is known; in degrees. */
const capital = { lat: 39.6, lon: 116.3 };
/** ms after which nobody waits for the phone's position any more. */
const patience = 2000;

/** Lets the user choose one place, by a tap on the map or by a word. */
export class AddressMapController {
  readonly overlay = new MapOverlayController();
  readonly results = new Loaded((word: string) => this.#search(word), { refusal: '搜索失败' });
  word = '';
  region: RegionNames;
  /** Where the phone is. */
  here: MapPoint | null = null;
  chosen: ChosenAddress | null = null;
  /** In the address book: what kind of address it will be. It stands in place of the place's name. */
  kind: string | undefined;
  #stopWaiting = () => {};
  /** Settles when the phone's position is known or isn't waited for any more. */
  #located = Promise.resolve();
  #cityAround = '';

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
    if (!this.overlay.camera) this.overlay.setCentre(this.here ?? ownSite() ?? capital, 16);
  }

  async #awaitPosition(): Promise<void> {
    if (await ensureLocationPermission(this.route)) await Promise.race([this.#findHere(), sleep(patience)]);
  }

  async #findHere(): Promise<MapPoint | null> {
    const here = await locate();
    this.here = here;
    this.overlay.setMarkers('here', here ? [hereMarker(here)] : []);
    return here;
  }

  async goHere(): Promise<void> {
    if (!(await ensureLocationPermission(this.route))) return;
    const here = await askFirst(this.route, () => this.#findHere());
    if (here) this.overlay.setCentre(here, 16);
    else if (this.route.isInSight) showToast('暂时无法获取当前位置');
  }

  /** The tapped point counts; the place closest to it gives the words. */
  async tap(point: MapPoint): Promise<void> {
    const place = await askFirst(this.route, () => findPlaceAround(point));
    if (place) this.select({ ...place, latLng: point });
  }

  setWord(word: string): void {
    this.word = word;
    this.#stopWaiting();
    if (word) this.#stopWaiting = this.route.after(200, () => void this.results.load(word));
    else this.results.forget();
  }

  setRegion(region: RegionNames): void {
    this.region = region;
    this.setWord(this.word);
  }

  async #search(word: string) {
    const { province = '', city = '' } = this.region;
    return searchPlaces(word, nameOfCity(city, province) || province || (await this.#findCityAround()));
  }

  /** The city in which the user or their site is. */
  async #findCityAround(): Promise<string> {
    await this.#located;
    const around = this.here ?? ownSite();
    if (!this.#cityAround && around) {
      const answer = await fetchRegionAt(around);
      if (answer?.ok && answer.data) {
        this.#cityAround = nameOfCity(answer.data.city, answer.data.province);
      }
    }
    return this.#cityAround || '北京市';
  }

  select(place: PlaceRecord): void {
    this.setWord('');
    this.chosen = this.kind
      ? { place, title: this.kind, detail: place.address + place.title }
      : { place, title: place.title, detail: place.address };
    this.overlay.setMarkers('place', place.latLng ? [placeMarker(place.latLng)] : []);
    if (place.latLng) this.overlay.setCentre(place.latLng, 16);
  }

  /** Metres from the phone; null when either position isn't known. */
  distanceTo({ latLng }: PlaceRecord): number | null {
    return this.here && latLng && distanceBetween(this.here, latLng);
  }

  async correct(): Promise<void> {
    const { chosen } = this;
    if (!chosen) return;
    const entered = await showAddressEditDialog(this.route, { kind: chosen.title, detail: chosen.detail });
    if (!entered) return;
    this.chosen = { place: chosen.place, title: entered.kind, detail: entered.detail };
    if (this.kind) this.kind = entered.kind;
  }

  closeCard(): void {
    this.chosen = null;
  }

  /** The chosen place with its words and its region; null when that could not be found out. */
  async complete(): Promise<PlaceRecord | null> {
    if (!this.chosen) return null;
    const { place, title, detail } = this.chosen;
    const worded = { ...place, title, address: detail };
    if (place.provinceName) return worded;
    const { provinceName = '', cityName = '', adName = '' } = this.start;
    const asBefore = { ...worded, provinceName, cityName, adName };
    if (!place.latLng) return asBefore;
    const answer = await fetchRegionAt(place.latLng);
    if (!accepted(answer)) return null;
    if (answer.data?.country !== '中国') return asBefore;
    const { province, city, district, formatAddress } = answer.data;
    return {
      ...worded,
      // What the user has confirmed is what is stored.
      address: detail || formatAddress,
      provinceName: province,
      cityName: city,
      adName: district,
    };
  }
}

function ownSite(): MapPoint | null {
  const { siteLat: lat, siteLon: lon } = readSiteInfo() ?? {};
  return lat && lon ? { lat, lon } : null;
}

/** Looks further and further, as far as places can lie on earth. */
async function findPlaceAround(point: MapPoint): Promise<PlaceRecord | null> {
  for (let radius = 1000; radius < 1e8; radius *= 10) {
    const answer = await fetchPlaceAround(point, radius);
    if (!accepted(answer)) return null;
    if (answer.data) return answer.data;
  }
  showToast('当前选点不可用');
  return null;
}
