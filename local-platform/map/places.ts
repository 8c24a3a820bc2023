import { neighbours } from '../market/neighbours.ts';
import { distance, marksOn, type Point, pointOf, type Spot, spotOf } from './geometry.ts';
import { areas, names, ways } from './land.ts';
import { villages } from './villages.ts';

const businesses =
  '加油站 综合能源站 停车场 货运停车场 汽车修理厂 轮胎店 物流园 仓储中心 冷链仓库 建材市场 批发市场 农贸市场 便民超市 五金店 快捷酒店 家常菜馆 面馆 社区医院 小学 中学 幼儿园 花园小区 家属院 写字楼 工业园 邮局 公交总站 体育馆 图书馆 洗车店'.split(
    ' ',
  );

/** One name for each thirty shops, so that all shops have different names. */
const quarters =
  '桃园 枣园 杏园 梨园 柳园 竹园 丰庆 丰登 丰禾 永宁 永兴 永安 永丰 永松 安定 安远 长乐 长缨 长青 兴善 兴隆 兴业 金花 金桥 红光 红旗 星火 团结 友谊 和平 建设 劳动 文昌 文景 文艺 明光 明德 昌明 昌盛 华清 华阳 凤鸣 凤栖 秦川 秦岭 渭滨 青松 青龙 新华 新兴 新民 东升 东风 向阳 朝阳 光明 胜利 幸福 康乐 康宁 育才 锦绣 锦程 瑞丰 瑞祥 宏达 顺达 通达 太平 太和'.split(
    ' ',
  );

const roads = ways.filter(({ kind }) => kind !== 'river' && kind !== 'motorway');

const shops = roads
  .flatMap(({ name, line }) =>
    marksOn(line, 400).map(({ x, y }) => ({ road: name, spot: { x: x + 40, y: y + 40 } })),
  )
  .map(({ road, spot }, i) => ({
    kind: 'shop' as const,
    name: `${quarters[Math.floor(i / businesses.length)]}${businesses[(i * 7) % businesses.length]}`,
    address: `${road}${1 + ((i * 37) % 298)}号`,
    // When zoomed out, only every third shop is shown.
    from: i % 3 ? 16 : 15,
    spot,
  }));

/** Everything with a name at a position on the map. */
export const landmarks = [
  ...names,
  ...areas.map(({ kind, name, box: { left, top, right, bottom } }) => {
    return { kind, name, from: 13, spot: { x: (left + right) / 2, y: (top + bottom) / 2 } };
  }),
  ...villages.map(({ name, spot }) => ({ kind: 'village' as const, name, from: 13, spot })),
  ...neighbours.map((site) => ({ kind: 'shop' as const, name: site.name, from: 15, spot: spotOf(site) })),
  ...shops,
].filter(({ name }) => name);

/** Returns the entries within `reach` metres, the nearest first. */
const nearestTo = <T extends { spot: Spot }>(point: Point, among: readonly T[], reach: number): T[] => {
  const here = spotOf(point);
  const away = ({ spot }: T) => distance(spot, here);
  return among.filter((one) => away(one) <= reach).sort((a, b) => away(a) - away(b));
};

const districts = names.flatMap((name) => ('city' in name ? name : []));

/** Returns the region of a point, or undefined outside the drawn area. */
export function regionAt(point: Point) {
  const [nearest] = nearestTo(point, districts, 60_000);
  return nearest && { province: '陕西省', city: nearest.city, district: nearest.name };
}

/** Everything that a search can find. */
export const places = [
  ...landmarks.filter(({ kind }) => !['capital', 'city', 'district'].includes(kind)),
  ...roads.map(({ name, line }) => ({ name, spot: line[line.length >> 1] as Spot })),
].map(({ name: title, spot, ...more }) => {
  const latLng = pointOf(spot);
  const { province: provinceName, city: cityName, district: adName } = regionAt(latLng) ?? {};
  const address = 'address' in more ? more.address : adName;
  return { title, address, provinceName, cityName, adName, latLng, spot };
});

export const findNearbyPlaces = (point: Point, radius: number) => nearestTo(point, places, radius);

/** Returns the places whose name, street or district contains all words, the best matches first. */
export function findPlaces(keyword: string, city: string) {
  const isNamed = (text: string) => keyword.split(/\s+/).every((word) => text.includes(word));
  const rank = (title: string) => Number(isNamed(title)) + Number(title === keyword);
  return places
    .filter(({ cityName, provinceName }) => cityName === city || provinceName === city)
    .filter(({ title, address, adName }) => isNamed(`${title}${adName}${address}`))
    .sort((a, b) => rank(b.title) - rank(a.title));
}
