import { curve, pointOf } from '../map/geometry.ts';

/** [longitude, latitude] */
export type Position = readonly [lon: number, lat: number];

/** The corners of the motorway around the city. All routes start from one of them. */
const ring: Position[] = [
  [108.805, 34.175],
  [108.93, 34.158],
  [109.055, 34.185],
  [109.075, 34.29],
  [109.045, 34.378],
  [108.93, 34.392],
  [108.83, 34.372],
  [108.795, 34.28],
];

interface Place {
  area: string;
  address: string;
  /** Index of a corner in `ring`. */
  corner: number;
  way: Position[];
  /** Radius of the corners of town streets in metres. Country roads are one curve. */
  round?: number;
}

/** The places where freight is loaded and unloaded, each with the way from a corner of the ring. */
// biome-ignore format: a place a line
const places = {
  高新: { area: '西安市雁塔区', address: '陕西省西安市雁塔区丈八东路物流园', corner: 1, way: [[108.9475, 34.158], [108.9475, 34.205], [108.9, 34.2055]], round: 200 },
  莲湖: { area: '西安市莲湖区', address: '陕西省西安市莲湖区大庆路建材市场', corner: 7, way: [[108.85, 34.268], [108.923, 34.2655]], round: 200 },
  未央: { area: '西安市未央区', address: '陕西省西安市未央区朱宏路保税仓', corner: 5, way: [[108.923, 34.39], [108.9228, 34.33]], round: 200 },
  灞桥: { area: '西安市灞桥区', address: '陕西省西安市灞桥区纺织城冷链中心', corner: 3, way: [[109.07, 34.255]], round: 200 },
  咸阳: { area: '咸阳市秦都区', address: '陕西省咸阳市秦都区世纪大道西段货运站', corner: 6, way: [[108.68, 34.405], [108.6, 34.377]] },
  宝鸡: { area: '宝鸡市陈仓区', address: '陕西省宝鸡市陈仓区科技工业园', corner: 6, way: [[108.68, 34.405], [108.48, 34.335], [108.2, 34.315], [107.7, 34.33], [107.2, 34.382]] },
  兰州: { area: '兰州市城关区', address: '甘肃省兰州市城关区东岗物流港', corner: 6, way: [[108.68, 34.405], [108.48, 34.335], [108.2, 34.315], [107.7, 34.33], [106.9, 34.4], [105.72, 34.58], [104.6, 35.2], [103.9, 36.05]] },
  平凉: { area: '平凉市崆峒区', address: '甘肃省平凉市崆峒区四十里铺煤炭物流园', corner: 6, way: [[108.78, 34.425], [108.62, 34.46], [108.42, 34.55], [108.15, 34.75], [107.9, 35.1], [106.8, 35.52]] },
  铜川: { area: '铜川市耀州区', address: '陕西省铜川市耀州区董家河水泥厂', corner: 5, way: [[108.965, 34.55], [108.985, 34.72], [108.981, 34.93]] },
  榆林: { area: '榆林市榆阳区', address: '陕西省榆林市榆阳区金鸡滩煤矿二号装车站', corner: 5, way: [[108.965, 34.55], [108.985, 34.72], [108.98, 35], [109.05, 35.4], [109.4, 36], [109.45, 36.6], [108.8, 37.6], [109.72, 38.3]] },
  鄂尔多斯: { area: '鄂尔多斯市伊金霍洛旗乌兰木伦镇', address: '内蒙古自治区鄂尔多斯市伊金霍洛旗乌兰木伦镇补连塔煤矿三号地磅', corner: 5, way: [[108.965, 34.55], [108.985, 34.72], [108.98, 35], [109.05, 35.4], [109.4, 36], [109.45, 36.6], [108.8, 37.6], [109.72, 38.3], [110.1, 39.3]] },
  三原: { area: '咸阳市三原县', address: '陕西省咸阳市三原县西阳镇粮食储备库', corner: 5, way: [[108.965, 34.55], [108.972, 34.61]] },
  渭南: { area: '渭南市临渭区', address: '陕西省渭南市临渭区高新技术产业开发区', corner: 4, way: [[109.16, 34.385], [109.27, 34.42], [109.45, 34.47]] },
  郑州: { area: '郑州市管城回族区', address: '河南省郑州市管城回族区国际陆港', corner: 4, way: [[109.16, 34.385], [109.27, 34.42], [109.45, 34.47], [109.75, 34.53], [110.4, 34.55], [111.2, 34.75], [112.4, 34.68], [113.7, 34.73]] },
  韩城: { area: '韩城市龙门镇', address: '陕西省韩城市龙门镇钢铁产业园', corner: 4, way: [[109.1, 34.5], [109.25, 34.7], [109.48, 34.86], [109.9, 35.2], [110.55, 35.6]] },
  商洛: { area: '商洛市商州区', address: '陕西省商洛市商州区沙河子镇', corner: 2, way: [[109.18, 34.135], [109.36, 34.09], [109.62, 33.95], [109.93, 33.865]] },
  安康: { area: '安康市汉滨区', address: '陕西省安康市汉滨区五里工业集中区', corner: 1, way: [[108.905, 34.06], [108.83, 33.93], [108.6, 33.7], [108.35, 33.3], [108.9, 32.72]] },
  汉中: { area: '汉中市汉台区', address: '陕西省汉中市汉台区褒河物流园', corner: 0, way: [[108.67, 34.135], [108.5, 34.06], [108.3, 33.85], [107.9, 33.5], [107.05, 33.15]] },
  鄠邑: { area: '西安市鄠邑区', address: '陕西省西安市鄠邑区草堂科技产业基地', corner: 0, way: [[108.67, 34.135], [108.6, 34.105]] },
} satisfies Record<string, Place>;

export type PlaceName = keyof typeof places;

/** Some routes use the outer motorway instead of the ring. */
// biome-ignore format: a way a line
const bypasses: { [places: string]: Position[] } = {
  '宝鸡 铜川': [[107.2, 34.382], [107.7, 34.33], [108.2, 34.315], [108.48, 34.335], [108.52, 34.47], [108.75, 34.6], [108.965, 34.6], [108.985, 34.72], [108.981, 34.93]],
  '渭南 商洛': [[109.45, 34.47], [109.3, 34.45], [109.27, 34.26], [109.18, 34.135], [109.36, 34.09], [109.62, 33.95], [109.93, 33.865]],
  '铜川 渭南': [[108.981, 34.93], [108.985, 34.72], [108.965, 34.6], [109.22, 34.61], [109.3, 34.45], [109.45, 34.47]],
};

/** Returns the road through these positions, as the map draws it. */
const road = (through: readonly Position[], look: { isRing?: boolean; round?: number } = {}): Position[] =>
  curve({ at: through.join(' '), ...look }).map((spot) => {
    const { lon, lat } = pointOf(spot);
    return [lon, lat];
  });

const ringRoad = road(ring, { isRing: true }).slice(1);

/** Returns the shorter way along the ring between two corners. */
function alongRing(from: number, to: number): Position[] {
  const side = ringRoad.length / ring.length;
  const stepCount = (to - from + ring.length) % ring.length;
  const isForward = stepCount <= ring.length / 2;
  const [first, corners] = isForward ? [from, stepCount] : [to, ring.length - stepCount];
  const points = Array.from(
    { length: corners * side },
    (_, count) => ringRoad[(first * side + count) % ringRoad.length] as Position,
  );
  return isForward ? points : points.reverse();
}

/** Returns the way between two places. */
export function wayBetween(from: PlaceName, to: PlaceName) {
  const start: Place = places[from];
  const end: Place = places[to];
  const bypass = bypasses[`${from} ${to}`] ?? bypasses[`${to} ${from}`]?.toReversed();
  if (bypass) return { start, end, way: road(bypass) };
  const fromRing = ({ corner, way, round }: Place) => road([ring[corner] as Position, ...way], { round });
  return {
    start,
    end,
    way: [...fromRing(start).reverse(), ...alongRing(start.corner, end.corner), ...fromRing(end)],
  };
}

/** Returns the distance in km. The curvature of the earth can be ignored around one city. */
export function distanceBetween([lon, lat]: Position, [otherLon, otherLat]: Position): number {
  const across = (lon - otherLon) * Math.cos((((lat + otherLat) / 2) * Math.PI) / 180);
  return 111.2 * Math.hypot(across, lat - otherLat);
}

export const lengthOf = (way: readonly Position[]) =>
  way.reduce((sum, point, place) => sum + distanceBetween(point, way[place + 1] ?? point), 0);

/** Returns points about 1 km apart, like those that trucks report. */
export function pointsAlong(way: readonly Position[]): Position[] {
  return way.flatMap((point, place) => {
    const next = way[place + 1];
    if (!next) return [point];
    const steps = Math.max(1, Math.round(distanceBetween(point, next)));
    return Array.from({ length: steps }, (_, count): Position => {
      const share = count / steps;
      return [point[0] + (next[0] - point[0]) * share, point[1] + (next[1] - point[1]) * share];
    });
  });
}
