import { DomainName } from '#common/environment.ts';
import {
  type Infer,
  listOf,
  model,
  nullable,
  number,
  required,
  text,
  textOrEmpty,
} from '#common/models/model.ts';
import { getRequest } from '#common/request/request.ts';
import type { MapPoint } from '#kv_component_library/map/MapOverlayController.ts';

/** What the map service knows of a place; pages hand it on. */
export const PlaceRecord = model('PlaceRecord', {
  title: textOrEmpty,
  address: textOrEmpty,
  latLng: nullable(model('LatLng', { lat: required(number), lon: required(number) })),
  provinceName: textOrEmpty,
  cityName: textOrEmpty,
  /** District. */
  adName: textOrEmpty,
});
export type PlaceRecord = Infer<typeof PlaceRecord>;

/** Where a place is within its region: "莲湖区钟楼". Some places have only a name. */
export const detailOf = ({ address, title }: PlaceRecord): string => address + title;

/** Province, city and district as one text. A municipality is its own city. */
export const regionOf = ({ provinceName, cityName, adName }: PlaceRecord): string =>
  [...new Set([provinceName, cityName, adName])].join('');

const ReverseGeocodeResult = model('ReverseGeocodeResult', {
  country: text,
  province: textOrEmpty,
  city: textOrEmpty,
  district: textOrEmpty,
  formatAddress: textOrEmpty,
});

/** The map service isn't the platform's: it is never told who asks. */
const service = { service: DomainName.mapCenter, token: '' };

export const placesPageSize = 25;

/** By a word in their name or address. */
export const searchPlaces = (keyword: string, city: string, pageNum = 1) =>
  getRequest('/places', { ...service, query: { keyword, city, pageNum }, data: listOf(PlaceRecord) });

/** The one closest to a point; null when there is none within so many metres. */
export async function fetchNearestPlace({ lat, lon }: MapPoint, radius: number) {
  const query = { lat, lon, radius };
  const response = await getRequest('/places/around', { ...service, query, data: listOf(PlaceRecord) });
  return response?.ok ? { ...response, data: response.data[0] ?? null } : response;
}

/** In which province, city and district a point lies; null where the service knows of none. */
export const fetchRegionAt = ({ lat, lon }: MapPoint) =>
  getRequest('/address', { ...service, query: { lat, lon }, data: nullable(ReverseGeocodeResult) });
