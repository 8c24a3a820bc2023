/*
 * Lays out country roads and villages on an endless grid of fields whose crossings are shifted
 * from their regular places. Each crossing is derived from its column and row through `chance`,
 * then kept in a map, so neighbouring areas get the same objects. A query walks the grid cells
 * around a box and collects what lies there.
 */
import { type Box, chance, distance, isInside, metre, type Spot, spotOf } from './geometry.ts';
import { hills, towns } from './shapes.ts';
import type { Path } from './streets.ts';

/** Between two country roads. */
const fieldSize = 2300 * metre;
const centre = spotOf({ lat: 34.32, lon: 108.95 });
/** Towards its end, the drawn land has fewer and fewer roads. */
const reach = 85_000 * metre;

const surnames = [
  ...'王李张刘陈杨赵黄周吴徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹彭曾肖田董潘袁蔡蒋余杜叶程魏苏吕丁任沈姚卢姜崔钟谭陆范汪廖石金贾韦夏付方邹熊白孟秦邱侯江尹薛闫段雷龙黎史陶贺毛郝顾龚邵万覃武钱戴严莫孔向常汤',
];
const endings = ['家村', '家庄', '家堡', '家寨', '村'];

/** All that names of villages are made of. */
export const villageTexts = [...surnames, ...endings];

interface Village {
  name: string;
  spot: Spot;
  ground: Path;
  houses: Path[];
}

interface Crossing {
  roads: Path[];
  village?: Village;
}

const crossings = new Map<string, Crossing | undefined>();

/**
 * With chances from 0 to 1, a crossing moves by up to 0.6 of a field, so neighbouring columns stay
 * at least 0.4 apart and keep their order.
 */
const spotAt = (column: number, row: number): Spot => ({
  x: (column + chance(column, row, 40) * 0.6) * fieldSize,
  y: (row + chance(column, row, 41) * 0.6) * fieldSize,
});

const isField = (spot: Spot): boolean =>
  distance(spot, centre) < reach && ![...hills, ...towns].some(({ line }) => isInside(spot, line));

function crossingAt(column: number, row: number): Crossing | undefined {
  const key = `${column} ${row}`;
  // Tests with `has`, because cells without a crossing are stored as undefined and would otherwise
  // be laid out again.
  if (!crossings.has(key)) crossings.set(key, layOut(column, row));
  return crossings.get(key);
}

function layOut(column: number, row: number): Crossing | undefined {
  const spot = spotAt(column, row);
  if (!isField(spot)) return undefined;
  // Falls slowly at first: halfway out it is 0.75, at nine tenths 0.19.
  const density = 1 - (distance(spot, centre) / reach) ** 2;
  const roads = [spotAt(column + 1, row), spotAt(column, row + 1)]
    .filter((_, i) => chance(column, row, 42 + i) < density)
    .map((end) => [spot, end]);
  const isLivedIn = roads.length > 0 && chance(column, row, 44) < 0.6;
  return { roads, village: isLivedIn ? build(column, row, spot) : undefined };
}

function build(column: number, row: number, spot: Spot): Village {
  const luck = (kind: number) => chance(column, row, kind);
  const radius = (200 + luck(45) * 180) * metre;
  const ground = Array.from({ length: 12 }, (_, i) => {
    const [turn, away] = [(i / 6) * Math.PI, radius * (0.85 + luck(50 + i) * 0.3)];
    return { x: spot.x + away * Math.cos(turn), y: spot.y + away * Math.sin(turn) };
  });
  const houses: Path[] = [];
  const [width, height] = [26 * metre, 13 * metre];
  for (let across = -8; across < 8; across++) {
    for (let down = -10; down < 10; down++) {
      const [x, y] = [across * width * 1.6, down * height * 2.8];
      // The numbers 100 apart per column keep the draws of the houses distinct from each other and
      // from the kinds 40 to 61 used elsewhere.
      if (Math.hypot(x, y) > radius * 0.75 || luck(across * 100 + down) > 0.7) continue;
      const [left, top] = [spot.x + x, spot.y + y];
      houses.push([
        { x: left, y: top },
        { x: left + width, y: top },
        { x: left + width, y: top + height },
        { x: left, y: top + height },
      ]);
    }
  }
  const surname = surnames[Math.floor(luck(46) * surnames.length)];
  return { name: `${surname}${endings[Math.floor(luck(47) * endings.length)]}`, spot, ground, houses };
}

/** The country roads and villages that reach into the area. */
export function countrysideIn({ left, top, right, bottom }: Box): Crossing[] {
  const found: Crossing[] = [];
  // Roads lead to the next column and row, up to 1.6 fields beyond their own index, so the search
  // starts before the box.
  for (let column = Math.floor(left / fieldSize) - 2; column <= right / fieldSize; column++) {
    for (let row = Math.floor(top / fieldSize) - 2; row <= bottom / fieldSize; row++) {
      const crossing = crossingAt(column, row);
      if (crossing) found.push(crossing);
    }
  }
  return found;
}

export const villages = (): Village[] =>
  countrysideIn({
    left: centre.x - reach,
    top: centre.y - reach,
    right: centre.x + reach,
    bottom: centre.y + reach,
  }).flatMap(({ village }) => village ?? []);
