/** Degrees, GCJ-02. */
export interface Point {
  lat: number;
  lon: number;
}

/** Corners as "longitude,latitude longitude,latitude". */
type Corners = string;

/**
 * An area given by its outline. The last corner is joined to the first one, which is not repeated
 * at the end, and there is no `isRing` to say so: code that draws or fills a shape has to close it
 * by itself. Unlike roads, each shape needs a radius.
 */
export interface Shape {
  /**
   * Missing where an area has no label, as for the hills, the towns and the smaller lake. Code
   * that writes names has to expect undefined.
   */
  name?: string;
  /** Metres by which its corners are rounded. */
  round: number;
  /**
   * The radius in `round` has to suit the distances between these corners. One degree of longitude
   * is about 92 km on the flat map of geometry.ts, so the short sides of 唐城林带, 0.004 degrees, are
   * about 368 m long. Its radius of 150 m takes 300 m of that and leaves 68 m straight.
   */
  at: Corners;
}

/**
 * A line through its corners, open unless `isRing` is set. A long road may be split into several
 * entries, and entries meet only where their coordinates agree, since nothing here links them to
 * each other.
 */
export interface Road {
  /**
   * Not a key: 连霍高速, 包茂高速 and 京昆高速 each have two entries, one on either side of the ring. A lookup
   * by name would find just one of the pieces.
   */
  name: string;
  /** On the shields of motorways. */
  code?: string;
  /**
   * drawTile.ts has a style under each of these three words, with widths of 5.6, 5 and 3.6 px at
   * zoom 13, and starts drawing them at zoom 5, 8 and 11. labels.ts uses the same words for the
   * looks of their names. A new kind therefore needs an entry in both.
   */
  kind: 'motorway' | 'trunk' | 'avenue';
  /**
   * Joins the last corner to the first. The first corner must not be repeated at the end: `curve`
   * already wraps around by the remainder of the index, and a repeated corner would add a piece
   * without length and a kink at the join.
   */
  isRing?: boolean;
  /** Runs straight from corner to corner, which are rounded by so many metres; otherwise it winds through them. */
  round?: number;
  /**
   * Needs at least two corners. With exactly two and no `round`, `curve` puts its control points
   * at one third and two thirds of the way, so the result is a straight line, as for 未央路. With
   * more corners, each one also bends the pieces beside it, so moving a corner changes the road on
   * both sides.
   */
  at: Corners;
}

/**
 * Has no `round`, as a river winds smoothly through its corners, and no `isRing`, as it is open at
 * both ends.
 */
interface River {
  /**
   * The names in the list are all different, so each river is a single line from end to end.
   */
  name: string;
  /** Metres. */
  width: number;
  /**
   * The line is the middle of the river, with half of the width on either side. A tributary may
   * therefore end a little beside the corners of the larger river and still run into its water.
   */
  at: Corners;
}

/**
 * A label at a single position. It has no outline, so it says nothing about how far a city or
 * district extends.
 */
export interface Name {
  /**
   * labels.ts has a look for each of these words, with text from 15 px for a capital down to 10.5
   * px for a sight. Their order there also decides which of two overlapping labels is shown: a
   * city wins over a district, and a district over a quarter.
   */
  kind: 'capital' | 'city' | 'district' | 'quarter' | 'sight';
  name: string;
  /**
   * Longitude comes first, as in the corner texts, but here both are numbers and need no parsing.
   */
  lon: number;
  lat: number;
  /** The zooms at which it shows. */
  from: number;
  /**
   * For the capital, cities and districts, it equals the last level of their look in labels.ts:
   * 11, 12 and 14. Quarters end at 15 there, whereas 小寨 has 16 here, so the two limits have to be
   * compared when one of them changes.
   */
  to: number;
}

/**
 * A single outline whose northern edge has many close corners. For such a radius, `curve` takes at
 * most half of each side: from 109.12,34.02 to 109.25,34.06 it is about 12.8 km, so the rounding
 * there uses 6.4 km instead of 9. Without that limit, the arcs of neighbouring corners would
 * overlap.
 */
export const hills: readonly Shape[] = [
  {
    round: 9000,
    at: '106.5,33.99 107.9,34.03 108.2,34.05 108.5,33.995 108.75,34.01 108.95,33.975 109.12,34.02 109.25,34.06 109.42,34.14 109.62,34.32 109.9,34.44 110.4,34.49 111.6,34.42 112.3,34.1 112.1,33.3 111.2,32.95 110.2,33.0 109.5,32.45 108.6,32.2 107.4,32.4 106.4,32.75 105.6,33.2 105.5,33.8',
  },
];

/**
 * Each radius stays below half of the park's shortest side, so the outlines keep some straight
 * edges. A smaller park needs a smaller radius, or its shape turns into an oval.
 */
export const parks: readonly Shape[] = [
  { name: '汉城湖遗址公园', round: 500, at: '108.855,34.345 108.895,34.35 108.9,34.315 108.86,34.31' },
  { name: '大明宫公园', round: 250, at: '108.952,34.302 108.972,34.302 108.972,34.283 108.952,34.283' },
  { name: '兴庆公园', round: 200, at: '108.977,34.262 108.989,34.262 108.989,34.252 108.977,34.252' },
  { name: '曲江公园', round: 250, at: '108.975,34.207 108.992,34.207 108.992,34.192 108.975,34.192' },
  { name: '唐城林带', round: 150, at: '108.8845,34.229 108.8885,34.229 108.8885,34.196 108.8845,34.196' },
  { name: '湿地公园', round: 900, at: '109.015,34.385 109.045,34.39 109.05,34.35 109.02,34.345' },
];

/**
 * The second lake has no name and lies inside 曲江公园, between 108.975 and 108.992 degrees of
 * longitude. It stays visible because drawTile.ts paints lakes after parks; in the reverse order,
 * the park would cover it.
 */
export const lakes: readonly Shape[] = [
  { name: '昆明池', round: 900, at: '108.745,34.215 108.775,34.22 108.78,34.195 108.755,34.185' },
  { round: 120, at: '108.98,34.203 108.987,34.203 108.986,34.196 108.981,34.196' },
];

/** Where streets and houses stand. */
export const towns: readonly Shape[] = [
  {
    round: 4000,
    at: '108.8,34.375 108.93,34.4 109.06,34.385 109.1,34.3 109.075,34.19 108.99,34.135 108.88,34.13 108.79,34.17 108.775,34.27',
  },
  { round: 2000, at: '108.645,34.355 108.7,34.385 108.76,34.375 108.77,34.335 108.7,34.315 108.65,34.325' },
  { round: 1500, at: '109.19,34.39 109.23,34.4 109.245,34.365 109.2,34.355' },
  { round: 1500, at: '109.05,34.55 109.11,34.56 109.12,34.52 109.06,34.515' },
  { round: 1500, at: '109.2,34.68 109.26,34.68 109.26,34.64 109.2,34.64' },
  { round: 1500, at: '109.46,34.53 109.54,34.53 109.55,34.48 109.47,34.48' },
  { round: 1200, at: '108.58,34.125 108.63,34.125 108.63,34.09 108.58,34.09' },
  { round: 1200, at: '108.45,34.32 108.51,34.32 108.51,34.285 108.45,34.285' },
  { round: 1200, at: '108.91,34.635 108.96,34.635 108.96,34.6 108.91,34.6' },
  { round: 1200, at: '109.3,34.165 109.34,34.165 109.34,34.14 109.3,34.14' },
  { round: 1200, at: '108.81,34.545 108.86,34.545 108.86,34.515 108.81,34.515' },
];

/**
 * Mouths depend on coordinates in other entries. 灞河 ends at 109.03,34.452 and 渭河 at 110.3,34.61,
 * which are corners of 渭河 and 黄河. 浐河, 沣河 and 泾河 end close to the line of the larger river instead.
 * When a larger river is moved, the ends of its tributaries have to move too, or a gap appears.
 */
export const rivers: readonly River[] = [
  {
    name: '渭河',
    width: 420,
    at: '105.6,34.57 106.2,34.47 106.9,34.37 107.6,34.29 108.1,34.2 108.35,34.205 108.55,34.265 108.66,34.318 108.72,34.325 108.79,34.355 108.86,34.405 108.94,34.428 109.03,34.452 109.14,34.455 109.27,34.475 109.38,34.515 109.5,34.555 109.7,34.575 110,34.62 110.3,34.61',
  },
  {
    name: '灞河',
    width: 200,
    at: '109.45,34.05 109.32,34.13 109.2,34.17 109.12,34.215 109.075,34.265 109.045,34.32 109.025,34.37 109.03,34.452',
  },
  {
    name: '浐河',
    width: 110,
    at: '109.1,33.98 109.05,34.07 109.015,34.15 109.005,34.21 109.018,34.27 109.035,34.335',
  },
  {
    name: '沣河',
    width: 120,
    at: '108.8,33.92 108.765,34.02 108.735,34.12 108.725,34.21 108.705,34.28 108.73,34.327',
  },
  {
    name: '泾河',
    width: 170,
    at: '106.5,35.5 107.3,35.3 107.9,35.05 108.25,34.85 108.55,34.66 108.75,34.56 108.88,34.51 108.99,34.475 109.06,34.453',
  },
  {
    name: '黄河',
    width: 900,
    at: '110.7,37 110.5,36.2 110.6,35.7 110.42,35.2 110.3,34.61 110.9,34.68 111.3,34.82 112.3,34.95',
  },
  {
    name: '汉江',
    width: 260,
    at: '106,33.05 107,33.05 107.7,33.2 108.3,32.95 109,32.7 109.6,32.85 110.4,32.8',
  },
];

/**
 * Motorways meet 绕城高速 exactly at its corners. 连霍高速 stops at 108.83,34.372 and goes on from
 * 109.045,34.378, and the ring fills the gap between them. This works because a smooth curve
 * passes through its corners; with `round`, the ring would cut them off and the ends would stick
 * out. A corner of the ring can therefore only be moved together with the roads that end there. In
 * the centre, four avenues share 108.947,34.2605 in the same way.
 */
export const roads: readonly Road[] = [
  {
    name: '绕城高速',
    code: 'G3002',
    kind: 'motorway',
    isRing: true,
    at: '108.805,34.175 108.93,34.158 109.055,34.185 109.075,34.29 109.045,34.378 108.93,34.392 108.83,34.372 108.795,34.28',
  },
  {
    name: '连霍高速',
    code: 'G30',
    kind: 'motorway',
    at: '105.7,34.6 106.3,34.5 106.9,34.4 107.7,34.33 108.2,34.315 108.48,34.335 108.68,34.405 108.83,34.372',
  },
  {
    name: '连霍高速',
    code: 'G30',
    kind: 'motorway',
    at: '109.045,34.378 109.16,34.385 109.27,34.42 109.45,34.47 109.75,34.53 110.4,34.55 111.2,34.73 112.2,34.78',
  },
  {
    name: '包茂高速',
    code: 'G65',
    kind: 'motorway',
    at: '109.5,36.6 109.35,35.95 109.05,35.4 108.98,35 108.985,34.72 108.965,34.55 108.93,34.392',
  },
  {
    name: '包茂高速',
    code: 'G65',
    kind: 'motorway',
    at: '108.93,34.158 108.905,34.06 108.83,33.93 108.6,33.7 108.45,33.3 108.85,32.9 109.0,32.68 108.6,32.2',
  },
  {
    name: '京昆高速',
    code: 'G5',
    kind: 'motorway',
    at: '111.5,36.1 110.6,35.62 109.9,35.2 109.48,34.86 109.25,34.7 109.1,34.5 109.045,34.378',
  },
  {
    name: '京昆高速',
    code: 'G5',
    kind: 'motorway',
    at: '108.805,34.175 108.67,34.135 108.5,34.06 108.3,33.85 107.75,33.4 107.05,33.1 106.2,32.7 105.8,32.4',
  },
  {
    name: '福银高速',
    code: 'G70',
    kind: 'motorway',
    at: '106.4,35.6 107.2,35.4 107.9,35.1 108.15,34.75 108.42,34.55 108.62,34.46 108.78,34.425 108.83,34.372',
  },
  {
    name: '沪陕高速',
    code: 'G40',
    kind: 'motorway',
    at: '109.055,34.185 109.18,34.135 109.36,34.09 109.62,33.95 110.1,33.8 110.9,33.5 111.6,33.3 112.4,33.1',
  },
  {
    name: '外环高速',
    code: 'G3021',
    kind: 'motorway',
    at: '108.48,34.335 108.52,34.47 108.75,34.6 108.965,34.6 109.22,34.61 109.3,34.45 109.27,34.26 109.18,34.135',
  },
  {
    name: '三环路',
    kind: 'trunk',
    isRing: true,
    at: '108.848,34.196 108.935,34.19 109.028,34.198 109.034,34.28 109.02,34.345 108.935,34.352 108.855,34.345 108.843,34.27',
  },
  {
    name: '二环路',
    kind: 'trunk',
    isRing: true,
    round: 1400,
    at: '108.9065,34.2312 108.9905,34.2312 108.9905,34.3085 108.9065,34.3085',
  },
  { name: '世纪大道', kind: 'trunk', at: '108.7,34.345 108.77,34.3 108.843,34.2719' },
  { name: '西咸路', kind: 'trunk', at: '108.45,34.3 108.65,34.335 108.7,34.345' },
  { name: '机场路', kind: 'trunk', at: '108.76,34.44 108.82,34.425 108.88,34.392 108.9103,34.3054' },
  {
    name: '西临路',
    kind: 'trunk',
    at: '109.0342,34.2999 109.12,34.34 109.22,34.375 109.35,34.43 109.5,34.505',
  },
  { name: '高陵路', kind: 'trunk', at: '108.9699,34.3539 109,34.44 109.08,34.535 109.23,34.66' },
  { name: '西沣路', kind: 'trunk', at: '108.8958,34.1868 108.86,34.1 108.8,34.02' },
  { name: '西太路', kind: 'trunk', at: '108.8584,34.1899 108.72,34.13 108.605,34.105 108.3,34.1' },
  { name: '未央路', kind: 'avenue', at: '108.9464,34.3926 108.9465,34.2775' },
  { name: '北大街', kind: 'avenue', at: '108.9465,34.2775 108.947,34.2605' },
  { name: '南大街', kind: 'avenue', at: '108.947,34.2605 108.9472,34.2525' },
  { name: '长安路', kind: 'avenue', at: '108.9472,34.2525 108.9475,34.158 108.94,34.1' },
  { name: '西大街', kind: 'avenue', at: '108.9225,34.2598 108.947,34.2605' },
  { name: '东大街', kind: 'avenue', at: '108.947,34.2605 108.9705,34.2598' },
  { name: '大庆路', kind: 'avenue', at: '108.78,34.282 108.85,34.268 108.9225,34.265' },
  { name: '长乐路', kind: 'avenue', at: '108.9705,34.2712 109.035,34.2745 109.075,34.2903' },
  {
    name: '环城路',
    kind: 'avenue',
    isRing: true,
    round: 300,
    at: '108.9225,34.252 108.9705,34.252 108.9705,34.278 108.9225,34.278',
  },
  { name: '科技路', kind: 'avenue', at: '108.845,34.229 108.885,34.232 108.9213,34.2347' },
  { name: '高新路', kind: 'avenue', at: '108.8962,34.249 108.897,34.232 108.8985,34.2055' },
  { name: '唐延路', kind: 'avenue', at: '108.889,34.256 108.889,34.1884' },
  { name: '丈八路', kind: 'avenue', at: '108.83,34.206 108.9,34.2055 108.9479,34.205' },
  { name: '雁塔路', kind: 'avenue', at: '108.9631,34.252 108.964,34.22 108.9697,34.1879' },
  { name: '朱雀大街', kind: 'avenue', at: '108.9361,34.252 108.937,34.19' },
  { name: '太白路', kind: 'avenue', at: '108.9225,34.252 108.918,34.193 108.91,34.13' },
  { name: '昆明路', kind: 'avenue', at: '108.7889,34.2401 108.85,34.244 108.9225,34.252' },
  { name: '凤城五路', kind: 'avenue', at: '108.89,34.327 108.985,34.329' },
  { name: '太华路', kind: 'avenue', at: '108.9705,34.2768 108.974,34.3 108.975,34.38 108.978,34.3796' },
  { name: '朱宏路', kind: 'avenue', at: '108.9233,34.2773 108.9228,34.3918' },
  { name: '小寨路', kind: 'avenue', at: '108.9204,34.2219 108.9475,34.2225 108.9928,34.2243' },
  { name: '雁翔路', kind: 'avenue', at: '108.9901,34.2401 108.998,34.19 109,34.15' },
  { name: '纺织城路', kind: 'avenue', at: '109.0365,34.2602 109.07,34.255 109.0745,34.2208' },
  { name: '郭杜路', kind: 'avenue', at: '108.82,34.156 108.88,34.157 108.9473,34.1551' },
];

/**
 * The zoom ranges hand over from large to small: cities end at 12, districts at 14, and most
 * quarters start at 12 or 13 and end at 15, so neighbouring kinds share some levels. 秦都区 and 渭城区
 * start at 12 and thus share just that level with 咸阳市 beside them. 秦岭 is the one sight that
 * disappears early, after 11; the others stay until 16 or 18. 钟楼 has the coordinates at which the
 * four central avenues meet and has to move with them.
 */
export const names: readonly Name[] = [
  { kind: 'capital', name: '西安市', lon: 108.944, lat: 34.262, from: 5, to: 11 },
  { kind: 'city', name: '咸阳市', lon: 108.705, lat: 34.35, from: 7, to: 12 },
  { kind: 'city', name: '渭南市', lon: 109.503, lat: 34.505, from: 7, to: 12 },
  { kind: 'city', name: '铜川市', lon: 108.96, lat: 34.905, from: 7, to: 12 },
  { kind: 'city', name: '宝鸡市', lon: 107.15, lat: 34.37, from: 6, to: 12 },
  { kind: 'city', name: '商洛市', lon: 109.93, lat: 33.87, from: 7, to: 12 },
  { kind: 'city', name: '汉中市', lon: 107.02, lat: 33.07, from: 6, to: 12 },
  { kind: 'city', name: '安康市', lon: 109.03, lat: 32.69, from: 6, to: 12 },
  { kind: 'city', name: '延安市', lon: 109.49, lat: 36.59, from: 6, to: 12 },
  { kind: 'city', name: '天水市', lon: 105.72, lat: 34.58, from: 6, to: 12 },
  { kind: 'city', name: '三门峡市', lon: 111.2, lat: 34.77, from: 6, to: 12 },
  { kind: 'city', name: '运城市', lon: 111.0, lat: 35.03, from: 6, to: 12 },
  { kind: 'city', name: '庆阳市', lon: 107.64, lat: 35.71, from: 6, to: 12 },
  { kind: 'city', name: '平凉市', lon: 106.67, lat: 35.54, from: 6, to: 12 },
  { kind: 'district', name: '莲湖区', lon: 108.928, lat: 34.272, from: 11, to: 14 },
  { kind: 'district', name: '新城区', lon: 108.97, lat: 34.273, from: 11, to: 14 },
  { kind: 'district', name: '碑林区', lon: 108.958, lat: 34.243, from: 11, to: 14 },
  { kind: 'district', name: '雁塔区', lon: 108.938, lat: 34.212, from: 10, to: 14 },
  { kind: 'district', name: '未央区', lon: 108.932, lat: 34.322, from: 10, to: 14 },
  { kind: 'district', name: '灞桥区', lon: 109.065, lat: 34.277, from: 10, to: 14 },
  { kind: 'district', name: '长安区', lon: 108.925, lat: 34.128, from: 9, to: 14 },
  { kind: 'district', name: '临潼区', lon: 109.216, lat: 34.378, from: 9, to: 14 },
  { kind: 'district', name: '高陵区', lon: 109.085, lat: 34.537, from: 9, to: 14 },
  { kind: 'district', name: '阎良区', lon: 109.23, lat: 34.662, from: 9, to: 14 },
  { kind: 'district', name: '鄠邑区', lon: 108.606, lat: 34.108, from: 9, to: 14 },
  { kind: 'district', name: '蓝田县', lon: 109.322, lat: 34.152, from: 9, to: 14 },
  { kind: 'district', name: '泾阳县', lon: 108.838, lat: 34.53, from: 9, to: 14 },
  { kind: 'district', name: '三原县', lon: 108.935, lat: 34.617, from: 9, to: 14 },
  { kind: 'district', name: '兴平市', lon: 108.482, lat: 34.302, from: 9, to: 14 },
  { kind: 'district', name: '周至县', lon: 108.222, lat: 34.163, from: 9, to: 14 },
  { kind: 'district', name: '礼泉县', lon: 108.425, lat: 34.482, from: 9, to: 14 },
  { kind: 'district', name: '乾县', lon: 108.24, lat: 34.528, from: 9, to: 14 },
  { kind: 'district', name: '富平县', lon: 109.18, lat: 34.751, from: 9, to: 14 },
  { kind: 'district', name: '武功县', lon: 108.2, lat: 34.26, from: 9, to: 14 },
  { kind: 'district', name: '秦都区', lon: 108.675, lat: 34.335, from: 12, to: 14 },
  { kind: 'district', name: '渭城区', lon: 108.735, lat: 34.365, from: 12, to: 14 },
  { kind: 'district', name: '柞水县', lon: 109.11, lat: 33.69, from: 9, to: 14 },
  { kind: 'district', name: '蒲城县', lon: 109.59, lat: 34.955, from: 9, to: 14 },
  { kind: 'quarter', name: '高新区', lon: 108.882, lat: 34.217, from: 12, to: 15 },
  { kind: 'quarter', name: '曲江', lon: 108.982, lat: 34.186, from: 12, to: 15 },
  { kind: 'quarter', name: '小寨', lon: 108.946, lat: 34.2235, from: 13, to: 16 },
  { kind: 'quarter', name: '经开区', lon: 108.945, lat: 34.342, from: 12, to: 15 },
  { kind: 'quarter', name: '浐灞', lon: 109.035, lat: 34.322, from: 12, to: 15 },
  { kind: 'quarter', name: '三桥', lon: 108.82, lat: 34.285, from: 12, to: 15 },
  { kind: 'quarter', name: '鱼化寨', lon: 108.858, lat: 34.232, from: 12, to: 15 },
  { kind: 'quarter', name: '纺织城', lon: 109.068, lat: 34.262, from: 13, to: 15 },
  { kind: 'quarter', name: '土门', lon: 108.895, lat: 34.262, from: 13, to: 15 },
  { kind: 'quarter', name: '电子城', lon: 108.922, lat: 34.206, from: 13, to: 15 },
  { kind: 'quarter', name: '郭杜', lon: 108.87, lat: 34.158, from: 12, to: 15 },
  { kind: 'quarter', name: '草滩', lon: 108.915, lat: 34.378, from: 12, to: 15 },
  { kind: 'quarter', name: '丈八', lon: 108.872, lat: 34.2, from: 13, to: 15 },
  { kind: 'quarter', name: '胡家庙', lon: 108.99, lat: 34.282, from: 13, to: 15 },
  { kind: 'sight', name: '钟楼', lon: 108.947, lat: 34.2605, from: 12, to: 18 },
  { kind: 'sight', name: '大雁塔', lon: 108.964, lat: 34.219, from: 13, to: 18 },
  { kind: 'sight', name: '火车站', lon: 108.961, lat: 34.28, from: 13, to: 18 },
  { kind: 'sight', name: '北客站', lon: 108.938, lat: 34.376, from: 12, to: 18 },
  { kind: 'sight', name: '机场', lon: 108.757, lat: 34.447, from: 10, to: 18 },
  { kind: 'sight', name: '科技路口', lon: 108.8972, lat: 34.2325, from: 14, to: 18 },
  { kind: 'sight', name: '斗门', lon: 108.755, lat: 34.235, from: 12, to: 16 },
  { kind: 'sight', name: '引镇', lon: 109.055, lat: 34.085, from: 11, to: 16 },
  { kind: 'sight', name: '洪庆', lon: 109.115, lat: 34.285, from: 11, to: 16 },
  { kind: 'sight', name: '新筑', lon: 109.065, lat: 34.4, from: 11, to: 16 },
  { kind: 'sight', name: '草堂', lon: 108.705, lat: 34.04, from: 11, to: 16 },
  { kind: 'sight', name: '子午', lon: 108.885, lat: 34.045, from: 11, to: 16 },
  { kind: 'sight', name: '马王', lon: 108.725, lat: 34.185, from: 11, to: 16 },
  { kind: 'sight', name: '正阳', lon: 108.88, lat: 34.455, from: 11, to: 16 },
  { kind: 'sight', name: '永乐', lon: 108.985, lat: 34.515, from: 11, to: 16 },
  { kind: 'sight', name: '秦岭', lon: 108.95, lat: 33.86, from: 7, to: 11 },
];
