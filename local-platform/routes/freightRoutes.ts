/*
 * Builds the demo freight routes from a table of place pairs and truck counts. The way between two
 * places gives the distance, from which fuel and cost follow; everything else varies with the
 * position in the table, so apart from the ids the values are the same on each call. A route keeps
 * its raw numbers for adding up and searching, while `shown` holds formatted texts. `figures`
 * formats one route or the totals of several.
 */
import { newId } from '../newId.ts';
import { distanceBetween, lengthOf, type PlaceName, type Position, pointsAlong, wayBetween } from './ways.ts';

export type FreightRoute = ReturnType<typeof newRoute>;

// biome-ignore format: a table
const seeds: [from: PlaceName, to: PlaceName, trucks: number][] = [
  ['榆林', '高新', 42], ['宝鸡', '高新', 6], ['榆林', '汉中', 31], ['高新', '郑州', 9], ['平凉', '灞桥', 17],
  ['铜川', '安康', 12], ['韩城', '莲湖', 8], ['兰州', '郑州', 26], ['三原', '灞桥', 5], ['渭南', '咸阳', 7],
  ['商洛', '未央', 4], ['鄠邑', '渭南', 11], ['榆林', '鄠邑', 38], ['咸阳', '韩城', 3], ['汉中', '未央', 9],
  ['平凉', '商洛', 14], ['灞桥', '宝鸡', 6], ['铜川', '莲湖', 10], ['郑州', '兰州', 22], ['安康', '渭南', 5],
  ['莲湖', '榆林', 18], ['高新', '兰州', 13], ['韩城', '汉中', 21], ['未央', '平凉', 2], ['榆林', '商洛', 29],
  ['三原', '鄠邑', 4], ['渭南', '高新', 8], ['宝鸡', '郑州', 16], ['铜川', '汉中', 7], ['咸阳', '灞桥', 3],
  ['郑州', '高新', 15], ['兰州', '安康', 6], ['商洛', '宝鸡', 5], ['未央', '三原', 2], ['平凉', '高新', 19],
  ['灞桥', '韩城', 4], ['鄠邑', '铜川', 6], ['榆林', '安康', 33], ['汉中', '榆林', 12], ['莲湖', '商洛', 3],
  ['鄂尔多斯', '汉中', 27], ['宝鸡', '铜川', 9], ['渭南', '商洛', 6], ['商洛', '渭南', 3], ['铜川', '渭南', 12],
  ['安康', '兰州', 8], ['咸阳', '高新', 1], ['渭南', '未央', 5], ['郑州', '莲湖', 11], ['宝鸡', '渭南', 9],
];

/** Most routes have current deliveries. The others have future or past ones. */
const deliveryTypes = ['afoot', 'afoot', 'soon', 'afoot', 'history'] as const;

/**
 * Each call builds new routes with empty `cooperations` and `applicants`, so callers must keep the
 * result if changes to these should last.
 */
export const freightRoutes = () =>
  seeds.map(([from, to, trucks], place) => newRoute(from, to, trucks, place));

/**
 * `place` is the index in `seeds`. Reordering the table therefore changes the delivery type, trips
 * and usage of the routes that move.
 */
function newRoute(from: PlaceName, to: PlaceName, truckCnt: number, place: number) {
  const { start, end, way } = wayBetween(from, to);
  const estimateDistance = Math.round(1.12 * lengthOf(way));
  // A third of the trucks, rounded down, run on gas: 42 trucks are 14 for gas and 28 for oil.
  const gasTrucks = Math.floor(truckCnt / 3);
  const oilTrucks = truckCnt - gasTrucks;
  const trips = 6 + (place % 9);
  // A truck needs 36 litres or 31 kg per 100 km.
  const estimateOil = Math.round(trips * oilTrucks * estimateDistance * 0.36);
  // With 6 trips, 14 gas trucks and 1120 km this is 29165 kg. The 28 oil trucks need 67738 litres.
  const estimateLng = Math.round(trips * gasTrucks * estimateDistance * 0.31);
  // In yuan. The amounts above cost 601551.2, shown as "60.16万".
  const estimateAmount = estimateOil * 6.9 + estimateLng * 4.6;
  // The used share is 0, 0.2, 0.4 or 0.6, so something always remains of the estimate.
  const used = (place % 4) / 5;
  const route = {
    pid: newId(),
    routeId: newId(),
    deliveryType: deliveryTypes[place % deliveryTypes.length] ?? 'afoot',
    points: pointsAlong(way),
    deliveryPointCnt: 1 + (place % 3),
    truckNeed: truckCnt + (place % 7),
    truckCnt,
    estimateDistance,
    estimateOil,
    estimateLng,
    /** The roles of sites on this route, by their ids. */
    cooperations: new Map<string, 'EXCLUSIVE' | 'RECOMMEND' | 'ACTIVITY'>(),
    /** The sites whose application to cooperate hasn't been decided yet. */
    applicants: new Set<string>(),
  };
  // `truckRemainCnt` equals `truckNeed` minus `truckCnt`, as both use `place % 7`.
  const shown = {
    fromToArea: `${start.area} → ${end.area}`,
    routeAddress: `${start.address}---${end.address}`,
    truckRemainCnt: String(place % 7),
    truckOilUsedCnt: String(Math.floor(oilTrucks * used)),
    truckLngUsedCnt: String(Math.floor(gasTrucks * used)),
    estimateOilAmount: `${estimateOil}L`,
    estimateLngAmount: `${estimateLng}kg`,
    usedOilAmount: `${Math.round(estimateOil * used)}L`,
    usedLngAmount: `${Math.round(estimateLng * used)}kg`,
    estimateAmount: inWan(estimateAmount),
    remainAmount: inWan(estimateAmount * (1 - used)),
    // Some shippers don't publish their figures.
    showFlag: place % 4 !== 3,
    ...figures([route]),
  };
  // `shown` stays nested because some of its keys, such as `truckCnt`, also exist in the route,
  // there as numbers.
  return { ...route, shown };
}

type Sums = Record<
  'deliveryPointCnt' | 'truckNeed' | 'truckCnt' | 'estimateDistance' | 'estimateOil' | 'estimateLng',
  number
>;

/** Returns the totals of the routes in the format of the services. */
export function figures(routes: Sums[]) {
  // Starts at 0, so an empty list gives "0" and "0km".
  const sum = (key: keyof Sums) => routes.reduce((total, route) => total + route[key], 0);
  return {
    deliveryPointCnt: String(sum('deliveryPointCnt')),
    truckNeed: String(sum('truckNeed')),
    truckCnt: String(sum('truckCnt')),
    estimateDistance: `${sum('estimateDistance')}km`,
    estimateOil: `${sum('estimateOil')}L`,
    estimateLng: `${sum('estimateLng')}kg`,
  };
}

/**
 * One 万 is 10,000.
 */
const inWan = (yuan: number) => `${(yuan / 10_000).toFixed(2)}万`;

/** Returns the distance in km to the nearest point of the route. */
export const distanceTo = (place: Position, { points }: FreightRoute) =>
  Math.min(...points.map((point) => distanceBetween(point, place)));
