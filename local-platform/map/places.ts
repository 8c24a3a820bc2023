import { neighbours } from '../market/neighbours.ts';
import { villages, villageTexts } from './countryside.ts';
import { chance, distance, metre, pointOf, type Spot, spotOf } from './geometry.ts';
import { names, type Point } from './land.ts';
import { roads } from './shapes.ts';
import { blocksOfTowns, streetTexts } from './streets.ts';

const province = '陕西省';

/** The districts around the capital, by their cities; the first one is where the city's centre lies. */
const districts: Record<string, string[]> = {
  咸阳市: ['秦都区', '渭城区', '兴平市', '三原县', '泾阳县', '礼泉县', '乾县', '武功县'],
  渭南市: ['临渭区', '富平县', '蒲城县'],
  铜川市: ['王益区'],
  宝鸡市: ['金台区'],
  商洛市: ['商州区', '柞水县'],
};
const cityOf = new Map(
  Object.entries(districts).flatMap(([city, parts]) => parts.map((part) => [part, city] as const)),
);
const centres = names
  .filter(({ kind, name }) => kind === 'district' || districts[name])
  .map((centre) => ({ district: districts[centre.name]?.[0] ?? centre.name, spot: spotOf(centre) }));

/** The region of a point; undefined beyond the drawn land. */
export function regionAt(point: Point) {
  const spot = spotOf(point);
  const nearest = nearestTo(spot, centres);
  if (!nearest || distance(spot, nearest.spot) > 60_000 * metre) return undefined;
  const { district } = nearest;
  return { province, city: cityOf.get(district) ?? '西安市', district };
}

const nearestTo = <T extends { spot: Spot }>(spot: Spot, among: readonly T[]): T | undefined =>
  among.reduce<T | undefined>(
    (best, one) => (best && distance(spot, best.spot) <= distance(spot, one.spot) ? best : one),
    undefined,
  );

type Place = ReturnType<typeof newPlace>;

function newPlace(title: string, spot: Spot, street?: string) {
  const latLng = pointOf(spot);
  const region = regionAt(latLng);
  return {
    title,
    address: street ?? region?.district,
    provinceName: region?.province,
    cityName: region?.city,
    adName: region?.district,
    latLng,
    spot,
  };
}

const kinds =
  '加油站 综合能源站 停车场 货运停车场 汽车修理厂 轮胎店 物流园 仓储中心 冷链仓库 建材市场 批发市场 农贸市场 便民超市 五金店 快捷酒店 家常菜馆 面馆 社区医院 小学 中学 幼儿园 花园小区 家属院 写字楼 工业园 邮局 公交总站 体育馆 图书馆 洗车店'.split(
    ' ',
  );

/** All characters that they are named with. */
export const placeTexts = [
  ...kinds,
  ...streetTexts,
  ...villageTexts,
  ...neighbours.map(({ name }) => name),
].join('');

let shown: Place[] | undefined;

/** What the map shows: sights, villages, filling stations, and something in each fourth block of the towns. */
export function landmarks(): readonly Place[] {
  shown ??= [
    ...names
      .filter(({ kind }) => kind === 'sight' || kind === 'quarter')
      .map((one) => newPlace(one.name, spotOf(one))),
    ...villages().map(({ name, spot }) => newPlace(name, spot)),
    ...neighbours.map((site) => newPlace(site.name, spotOf(site))),
    ...blocksOfTowns().flatMap(({ column, row, streets: [street], at }) => {
      const luck = chance(column, row, 30);
      if (!street || !at || luck > 0.24) return [];
      const kind = kinds[Math.floor((luck / 0.24) * kinds.length)];
      const number = 1 + Math.floor(chance(column, row, 31) * 298);
      return [newPlace(`${street.name}${kind}`, at(0.3, 0.08), `${street.name}${number}号`)];
    }),
  ];
  return shown;
}

/** Roads are found by their names, too. */
const middles = roads
  .filter(({ kind }) => kind !== 'motorway')
  .map(({ name, line }) => newPlace(name, line[line.length >> 1] as Spot));

/** Those within so many metres, the nearest first. */
export function placesAround(point: Point, radius: number): Place[] {
  const centre = spotOf(point);
  return landmarks()
    .map((place) => ({ place, away: distance(centre, place.spot) / metre }))
    .filter(({ away }) => away <= radius)
    .sort((a, b) => a.away - b.away)
    .map(({ place }) => place);
}

/** All that have each of the words in their name, street or district, best first. */
export function findPlaces(keyword: string, city: string): Place[] {
  const words = keyword.split(/\s+/);
  const isNamed = ({ title }: Place) => words.every((word) => title.includes(word));
  const found = [...middles, ...landmarks()].filter(
    ({ title, address, adName, cityName, provinceName }) =>
      (cityName === city || provinceName === city) &&
      words.every((word) => `${title}${adName}${address}`.includes(word)),
  );
  return [...found.filter(isNamed), ...found.filter((place) => !isNamed(place))];
}
