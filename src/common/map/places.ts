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

/** A place as returned by the map service. Pages also pass it on. */
export const PlaceRecord = model('PlaceRecord', {
  title: textOrEmpty,
  address: textOrEmpty,
  latLng: nullable(model('LatLng', { lat: required(number), lon: required(number) })),
  provinceName: textOrEmpty,
  cityName: textOrEmpty,
  /** Name of the district. */
  adName: textOrEmpty,
});
export type PlaceRecord = Infer<typeof PlaceRecord>;

/** Returns the address of a place within its district: "莲湖区钟楼". Some places have only a name. */
export const detailOf = ({ address, title }: PlaceRecord): string => address + title;

/**
 * Returns province, city and district as one text. For municipalities, the province and the city are equal
 * and appear once.
 */
export const regionOf = ({ provinceName, cityName, adName }: PlaceRecord): string =>
  [...new Set([provinceName, cityName, adName])].join('');

const ReverseGeocodeResult = model('ReverseGeocodeResult', {
  country: text,
  province: textOrEmpty,
  city: textOrEmpty,
  district: textOrEmpty,
  formatAddress: textOrEmpty,
});

/** Requests to the map service are sent without the user's token, because it doesn't belong to the platform. */
const service = { service: DomainName.mapCenter, token: '' };

export const placesPageSize = 25;

/** Searches for places by name or address. */
export const searchPlaces = (keyword: string, city: string, pageNum = 1) =>
  getRequest('/places', { ...service, query: { keyword, city, pageNum }, data: listOf(PlaceRecord) });

/** Returns the nearest place within `radius` metres, or null if there is none. */
export async function fetchNearestPlace({ lat, lon }: MapPoint, radius: number) {
  const query = { lat, lon, radius };
  const response = await getRequest('/places/around', { ...service, query, data: listOf(PlaceRecord) });
  return response?.ok ? { ...response, data: response.data[0] ?? null } : response;
}

/** Returns the province, city and district at this point, or null if the service doesn't know them. */
export const fetchRegionAt = ({ lat, lon }: MapPoint) =>
  getRequest('/address', { ...service, query: { lat, lon }, data: nullable(ReverseGeocodeResult) });
