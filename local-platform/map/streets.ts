/*
 * Lays out streets, lanes, houses and greens of the towns on a bent grid, block by block and on
 * demand. While the module loads, large roads and rivers are sorted into `piecesNear`, which later
 * decides where crossings move and what may be built. `blocksIn` turns an area into blocks, which
 * `blockAt` creates once and keeps. `contentOf` then fills a block when asked, and remembers the
 * result by the block object.
 */
import {
  type Box,
  between,
  boxAround,
  chance,
  distance,
  isInside,
  metre,
  nearestOn,
  type Spot,
  touch,
} from './geometry.ts';
import { lakes, parks, rivers, roads, towns } from './shapes.ts';

/** Between two streets. */
const blockSize = 420 * metre;

const isIn = ({ x, y }: Spot, among: typeof towns) =>
  among.some(
    ({ line, box }) =>
      x > box.left && x < box.right && y > box.top && y < box.bottom && isInside({ x, y }, line),
  );

const isInTown = (spot: Spot) => isIn(spot, towns);
const isInPark = (spot: Spot) => isIn(spot, parks) || isIn(spot, lakes);

/** A straight piece of a large road or a river, and half of its width. */
interface Piece {
  a: Spot;
  b: Spot;
  half: number;
  isRiver: boolean;
}

/**
 * Unique only while rows stay from 0 to 999,999: column 3, row 7 gives 3,000,007, but row
 * 1,000,000 of column 0 would share its key with row 0 of column 1.
 */
const keyOf = (column: number, row: number) => column * 1_000_000 + row;
const cellOf = ({ x, y }: Spot) => [Math.floor(x / blockSize), Math.floor(y / blockSize)] as const;

/** The pieces around each block. */
const piecesNear = new Map<number, Piece[]>();
for (const { line, half, isRiver } of [
  ...roads.map(({ line, kind }) => ({ line, half: (kind === 'avenue' ? 18 : 28) * metre, isRiver: false })),
  ...rivers.map(({ line, width }) => ({ line, half: (width / 2 + 40) * metre, isRiver: true })),
]) {
  for (const [i, b] of line.entries()) {
    const a = line[i - 1];
    // The first spot of a line has none before it, so pieces start at the second. Pieces away from
    // the towns are left out, so `near` can't be relied on there.
    if (!a || !towns.some(({ box }) => touch(box, boxAround([a, b])))) continue;
    const near = new Set<number>();
    // Samples lie at most half a block apart: a piece 2.5 blocks long gets 6 steps of about 0.42
    // blocks.
    const steps = Math.ceil(distance(a, b) / blockSize) * 2;
    for (let step = 0; step <= steps; step++) {
      const [column, row] = cellOf(between(a, b, step / steps));
      // `near` looks up a single cell, so a piece is also entered in the cells around it.
      // Otherwise a spot just across a cell's edge would miss a road right beside it.
      for (const beside of [-1, 0, 1]) {
        for (const above of [-1, 0, 1]) near.add(keyOf(column + beside, row + above));
      }
    }
    for (const key of near) piecesNear.set(key, [...(piecesNear.get(key) ?? []), { a, b, half, isRiver }]);
  }
}

const near = (spot: Spot) => piecesNear.get(keyOf(...cellOf(spot))) ?? [];

/** Nothing but houses may stand there, and nothing is closer than the margin. */
const isFree = (spot: Spot, margin: number): boolean =>
  !isInPark(spot) &&
  near(spot).every(({ a, b, half }) => distance(spot, nearestOn(a, b, spot)) > half + margin);

const isWet = (spot: Spot): boolean =>
  near(spot).some(({ a, b, half, isRiver }) => isRiver && distance(spot, nearestOn(a, b, spot)) < half);

/** Where two streets cross. Close to a large road, that is on it: no street runs beside one. */
function crossing(column: number, row: number): Spot {
  // In blocks, not metres: `sway` stays within 0.52 and `swing` within 0.5 either way. The sines
  // change slowly from one crossing to the next, so streets bend gently.
  const sway = Math.sin(row * 0.31 + column * 0.05) * 0.22 + Math.sin(row * 0.11) * 0.3;
  const swing = Math.sin(column * 0.27 + row * 0.07) * 0.2 + Math.sin(column * 0.13 + 2) * 0.3;
  let spot = {
    x: (column + sway + chance(column, 1) * 0.3) * blockSize,
    y: (row + swing + chance(row, 2) * 0.3) * blockSize,
  };
  let reach = 140 * metre;
  for (const { a, b, isRiver } of near(spot)) {
    const onRoad = nearestOn(a, b, spot);
    // Later pieces are measured from the moved spot and must be no farther than the last move.
    // After a move of 100 m, a road 60 m away attracts the spot again, one 120 m away doesn't.
    // `reach` has to be set before `spot`, or it would be 0.
    if (isRiver || distance(spot, onRoad) > reach) continue;
    reach = distance(spot, onRoad);
    spot = onRoad;
  }
  return spot;
}

export type Path = readonly Spot[];

interface Street {
  name: string;
  /** A large town has hundreds: from afar, some stand for all. */
  isMain: boolean;
  line: Path;
}

/** The ground between four streets; column and row count from the west and the north end of the world. */
interface Block {
  column: number;
  row: number;
  /** The one above and the one at its left, unless they are missing. */
  streets: readonly Street[];
  /** A place within it, from 0/0 to 1/1; undefined when it reaches out of town. */
  at?: (u: number, v: number) => Spot;
}

const blocks = new Map<number, Block | undefined>();

/**
 * Returns the same object for the same block, which `contents` and the `Set` in `blocksOfTowns`
 * depend on. `has` is needed because undefined, for a block out of town, is remembered as well.
 */
function blockAt(column: number, row: number): Block | undefined {
  const key = keyOf(column, row);
  if (!blocks.has(key)) blocks.set(key, layOut(column, row));
  return blocks.get(key);
}

/**
 * A block owns just the streets that start at its upper left corner; the blocks to the right and
 * below bring the other two, so no street is made twice.
 */
function layOut(column: number, row: number): Block | undefined {
  const corner = crossing(column, row);
  if (!isInTown(corner)) return undefined;
  const right = crossing(column + 1, row);
  const below = crossing(column, row + 1);
  const across = crossing(column + 1, row + 1);
  const isOpen = (spot: Spot) => !isInPark(spot) && !isWet(spot);
  const streets = [
    { end: right, place: row, ending: '路' },
    { end: below, place: column, ending: '街' },
  ]
    .filter(({ end, place }) => isInTown(end) && chance(column, row, place) > 0.1)
    .filter(({ end }) => [corner, between(corner, end, 0.5), end].every(isOpen))
    .map(({ end, place, ending }) => ({
      name: streetName(place) + ending,
      isMain: place % 3 === 0,
      line: [corner, end],
    }));
  // With a corner out of town, a block keeps its streets but gets no `at`, and `build` leaves it
  // empty.
  const isWhole = [right, below, across].every(isInTown);
  const at = (u: number, v: number) => between(between(corner, right, u), between(below, across, u), v);
  return { column, row, streets, at: isWhole ? at : undefined };
}

/** All blocks that reach into the area. */
export function blocksIn({ left, top, right, bottom }: Box): Block[] {
  const [firstColumn, firstRow] = cellOf({ x: left, y: top });
  const [lastColumn, lastRow] = cellOf({ x: right, y: bottom });
  const found: Block[] = [];
  // Crossings may lie well off their grid position, and a block extends to the next column and
  // row. Without the extra cells, blocks reaching in from outside would be missing at the edges.
  for (let column = firstColumn - 2; column <= lastColumn + 1; column++) {
    for (let row = firstRow - 2; row <= lastRow + 1; row++) {
      const block = blockAt(column, row);
      if (block) found.push(block);
    }
  }
  return found;
}

export const blocksOfTowns = (): Block[] => [...new Set(towns.flatMap(({ box }) => blocksIn(box)))];

interface Content {
  lanes: Path[];
  houses: Path[];
  greens: Path[];
}

const contents = new WeakMap<Block, Content>();

export function contentOf(block: Block): Content {
  const known = contents.get(block);
  if (known) return known;
  const made = build(block);
  contents.set(block, made);
  return made;
}

function build({ column, row, at }: Block): Content {
  const made: Content = { lanes: [], houses: [], greens: [] };
  if (!at) return made;
  // Each decision has its own number: 5 to 8 for the lanes, 10 to 13 for the use of a quarter, 20
  // to 23 for its flats. Sharing one would tie two decisions together.
  const luck = (kind: number) => chance(column, row, kind);
  const [u, v] = [0.36 + luck(5) * 0.28, 0.36 + luck(6) * 0.28];
  if (luck(7) > 0.35 && isFree(at(u, 0.5), 0)) made.lanes.push([at(u, 0), at(u, 1)]);
  if (luck(8) > 0.35 && isFree(at(0.5, v), 0)) made.lanes.push([at(0, v), at(1, v)]);

  const quarters = [
    { left: 0, top: 0, width: u, height: v },
    { left: u, top: 0, width: 1 - u, height: v },
    { left: 0, top: v, width: u, height: 1 - v },
    { left: u, top: v, width: 1 - u, height: 1 - v },
  ];
  for (const [i, { left, top, width, height }] of quarters.entries()) {
    /** A rectangle within the quarter, which leaves room for the streets around it. */
    const area = (u0: number, v0: number, u1: number, v1: number): Path =>
      [
        { x: u0, y: v0 },
        { x: u1, y: v0 },
        { x: u1, y: v1 },
        { x: u0, y: v1 },
      ].map(({ x, y }) => at(left + (0.1 + 0.8 * x) * width, top + (0.1 + 0.8 * y) * height));
    const add = (house: Path) => {
      if (house.every((spot) => isFree(spot, 8 * metre))) made.houses.push(house);
    };
    // Also sets the number of rows below: 0.3 gives 3 + floor(1.2) = 4.
    const kind = luck(10 + i);
    if (kind < 0.06) {
      const green = area(0, 0, 1, 1);
      if (green.every((spot) => isFree(spot, 0))) made.greens.push(green);
    } else if (kind < 0.6) {
      // Rows of flats, which all face south.
      const rows = 3 + Math.floor(kind * 4);
      const flats = 2 + Math.floor(luck(20 + i) * 2);
      for (let floor = 0; floor < rows; floor++) {
        for (let flat = 0; flat < flats; flat++) {
          // A house takes 42% of its row's depth, the rest stays open. Of two flats, the second
          // spans 0.53 to 0.97 of the width.
          add(area((flat + 0.06) / flats, floor / rows, (flat + 0.94) / flats, (floor + 0.42) / rows));
        }
      }
    } else if (kind < 0.82) {
      add(area(0, 0, 0.56, 0.62));
      add(area(0.66, 0, 1, 0.4));
      add(area(0.66, 0.52, 1, 1));
      add(area(0, 0.74, 0.4, 1));
    } else {
      add(area(0.1, 0.1, 0.9, 0.55));
      add(area(0.1, 0.7, 0.45, 1));
    }
  }
  return made;
}

const stems =
  '科创 沣惠 团结 锦业 枫林 兴善 西影 丰庆 文景 华清 建工 金花 含光 昌明 永松 大寨 明光 凤鸣 秦汉 长缨 咸宁 公园 友谊 育才 劳动 桃园 丰登 永乐 红光 枣园 星火 迎宾 学府 翠华 芙蓉 百花 青松 东仪 韦曲 航天 神舟 飞天 元朔 渭阳 北辰 御井 广安 矿山 幸福 万寿 公安 乐居 康复 金康 昆仑 电厂 水厂 南窑 鱼斗 定昆'.split(
    ' ',
  );

const numbers = ['', '一', '二', '三'];

/** All that names of streets are made of. */
export const streetTexts = [...stems, ...numbers, '路', '街'];

/**
 * 7 has no common factor with the 60 stems, so 60 places in a row get different stems before the
 * number changes; names repeat after 240. Place 62 gives stem 434 % 60 = 14 and number 1: 永松一.
 * Check this when adding stems.
 */
const streetName = (place: number): string =>
  `${stems[(place * 7) % stems.length]}${numbers[Math.floor(place / stems.length) % numbers.length]}`;
