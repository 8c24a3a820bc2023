import { type Infer, listOf, model, textOrEmpty } from '#common/models/model.ts';

export const regionLevels = ['province', 'city', 'area'] as const;
export type RegionLevel = (typeof regionLevels)[number];

/** Codes and names of the selected regions. Levels that aren't selected are "". */
export type RegionSelection = Record<`${RegionLevel}${'Code' | 'Name'}`, string>;

/** A province, city or district with the regions inside it. */
export interface Region {
  id: string;
  name: string;
  parts: readonly Region[];
}

const AreaRegion = model('AreaRegion', { id: textOrEmpty, areaName: textOrEmpty });
const City = model('City', { id: textOrEmpty, cityName: textOrEmpty, areaRspDTOList: listOf(AreaRegion) });
export const ProvinceRegion = model('ProvinceRegion', {
  id: textOrEmpty,
  provinceName: textOrEmpty,
  cityRspDTOList: listOf(City),
});
type ProvinceRegion = Infer<typeof ProvinceRegion>;

/** Converts the service's format, which uses different field names for each level. */
export const toRegions = (provinces: readonly ProvinceRegion[]): Region[] =>
  provinces.map(({ id, provinceName, cityRspDTOList }) => ({
    id,
    name: provinceName,
    parts: cityRspDTOList.map((city) => ({
      id: city.id,
      name: city.cityName,
      parts: city.areaRspDTOList.map((area) => ({ id: area.id, name: area.areaName, parts: [] })),
    })),
  }));

/** Municipalities have no cities, only the levels "市辖区" and "县". Shows the name of the municipality instead. */
export const nameOfCity = (city: string, province: string): string =>
  ['市辖区', '县'].includes(city) ? province : city;

/**
 * Finds the regions with these codes or names, starting with the province. Stops at the first level that is
 * unknown.
 */
export function findRegions(provinces: readonly Region[], selection: Partial<RegionSelection>): Region[] {
  const { provinceCode, provinceName, cityCode, cityName, areaCode, areaName } = selection;
  const find = (regions: readonly Region[], code?: string, name?: string) =>
    regions.find(({ id }) => id === code) ?? regions.find((region) => region.name === name);

  const province = find(provinces, provinceCode, provinceName);
  if (!province) return [];
  const city =
    find(province.parts, cityCode, cityName) ??
    province.parts.find((part) => nameOfCity(part.name, province.name) === cityName);
  if (!city) return [province];
  const area = find(city.parts, areaCode, areaName);
  return area ? [province, city, area] : [province, city];
}

export function toSelection([province, city, area]: readonly Region[]): RegionSelection {
  return {
    provinceCode: province?.id ?? '',
    provinceName: province?.name ?? '',
    cityCode: city?.id ?? '',
    cityName: province && city ? nameOfCity(city.name, province.name) : '',
    areaCode: area?.id ?? '',
    areaName: area?.name ?? '',
  };
}
