/** A place as the map service knows it; the app hands it from page to page. Any field may be missing. */
export interface PlaceRecord {
  address?: string;
  title?: string;
  /** GCJ-02, like all positions of the map service. */
  latLng?: { lat: number; lon: number };
  cityName?: string;
  cityCode?: string;
  provinceName?: string;
  provinceCode?: string;
  tel?: string;
  poiId?: string;
  businessArea?: string;
  /** Metres; -1 means unknown. */
  distance?: number;
  /** District. */
  adName?: string;
  adCode?: string;
}
